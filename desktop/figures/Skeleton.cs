using System.Numerics;

namespace Sixaside.Figures;

/// <summary>How one athlete stands at this moment: its joints, ready for the graphics card.</summary>
internal sealed class Skeleton
{
    private readonly FigureModel _model;
    private readonly Pose[] _pose;
    private readonly Pose[] _before;
    private readonly Matrix4x4[] _joints;
    private float _weight = 1f;

    public Skeleton(FigureModel model)
    {
        _model = model;
        _pose = new Pose[model.Parents.Length];
        _before = new Pose[_pose.Length];
        _joints = new Matrix4x4[_pose.Length];
        Skin = new Matrix4x4[_pose.Length];
    }

    /// <summary>One for each joint, in raylib's order of memory.</summary>
    public Matrix4x4[] Skin { get; }

    /// <summary>From the figure's own space into the picture's.</summary>
    public Matrix4x4 World { get; set; } = Matrix4x4.Identity;

    /// <summary>Moves into the pose of a clip.</summary>
    /// <param name="weight">
    /// How much of the clip shows, 0 to 1. When it falls, a new fade begins, from the pose as it stands: one that is cut short does not jump.
    /// </param>
    public void Take(Clip clip, float time, bool loops, float weight = 1f)
    {
        if (weight < _weight)
        {
            _pose.CopyTo(_before, 0);
        }

        _weight = weight;
        clip.Sample(time, loops, _pose);
        if (weight < 1f)
        {
            var eased = weight * weight * (3f - (2f * weight));
            for (var i = 0; i < _pose.Length; i++)
            {
                _pose[i] = Pose.Lerp(_before[i], _pose[i], eased);
            }
        }

        for (var i = 0; i < _pose.Length; i++)
        {
            var local = Matrix4x4.CreateFromQuaternion(_pose[i].Turn);
            local.Translation = _pose[i].Move;
            _joints[i] = _model.Parents[i] < 0 ? local : local * _joints[_model.Parents[i]];
            Skin[i] = Matrix4x4.Transpose(_model.ToJoint[i] * _joints[i]);
        }
    }

    /// <summary>Where a joint is in the picture's space; an unknown one stands at the figure's feet.</summary>
    public Vector3 Joint(string name) => _model.Joint(name) is { } joint ? Vector3.Transform(_joints[joint].Translation, World) : World.Translation;
}
