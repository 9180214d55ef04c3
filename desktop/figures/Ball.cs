using System.Numerics;

namespace Sixaside.Figures;

/// <summary>A ball in the picture. If it is not turned by an animation, it rolls as far as it moves.</summary>
internal sealed class Ball
{
    // Further in one picture is no roll: it was put there.
    private const float Jump = 2f;

    public Vector3 Place { get; private set; }

    public Quaternion Spin { get; private set; } = Quaternion.Identity;

    public void MoveTo(Vector3 place, Quaternion spin) => (Place, Spin) = (place, spin);

    public void MoveTo(Vector3 place, float radius)
    {
        var way = place - Place;
        Place = place;
        var axis = Vector3.Cross(Vector3.UnitY, way);
        if (axis.LengthSquared() > 1e-10f && way.LengthSquared() < Jump * Jump)
        {
            Spin = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), way.Length() / radius) * Spin);
        }
    }
}
