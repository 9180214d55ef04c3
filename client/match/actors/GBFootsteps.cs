using System.Numerics;
using Client.Ui.Sound;
using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>Plays the footsteps of its athlete: a sound for each step's length of the way.</summary>
public sealed class GBFootsteps : Component
{
    private const float StepLength = 1.1f;

    private Vector3 _last;
    private float _way;

    protected override void OnEnable() => _last = Transform.Position;

    protected override void Update()
    {
        _way += Vector3.Distance(Transform.Position, _last);
        _last = Transform.Position;
        if (_way >= StepLength)
        {
            _way = 0f;
            SceneObject.GetComponent<GBMultiSound>()?.Play();
        }
    }
}
