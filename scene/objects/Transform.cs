using System.Numerics;

namespace Scene.Objects;

/// <summary>Where an object is: left-handed, x right, y up, z away from the camera, one unit a tile.</summary>
public sealed class Transform
{
    private readonly SceneObject _owner;
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _lossyScale = Vector3.One;
    private bool _isStale;

    internal Transform(SceneObject owner) => _owner = owner;

    public Vector3 LocalPosition
    {
        get;
        set
        {
            field = value;
            MarkStale();
        }
    }

    public Quaternion LocalRotation
    {
        get;
        set
        {
            field = value;
            MarkStale();
        }
    } = Quaternion.Identity;

    public Vector3 LocalScale
    {
        get;
        set
        {
            field = value;
            MarkStale();
        }
    } = Vector3.One;

    public Vector3 Position
    {
        get
        {
            Refresh();
            return _position;
        }
        set => LocalPosition = Parent is { } parent ? parent.InverseTransformPoint(value) : value;
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return _rotation;
        }
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    /// <summary>The scale in the world. Objects that are turned inside an unevenly scaled parent are not skewed.</summary>
    public Vector3 LossyScale
    {
        get
        {
            Refresh();
            return _lossyScale;
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    private Transform? Parent => _owner.Parent?.Transform;

    public Vector3 TransformPoint(Vector3 point) => Position + Vector3.Transform(point * LossyScale, Rotation);

    public Vector3 InverseTransformPoint(Vector3 point)
    {
        var turnedBack = Vector3.Transform(point - Position, Quaternion.Inverse(Rotation));
        var scale = LossyScale;

        // An object scaled to nothing has no inside: everything lies at its centre.
        return new Vector3(
            scale.X == 0f ? 0f : turnedBack.X / scale.X,
            scale.Y == 0f ? 0f : turnedBack.Y / scale.Y,
            scale.Z == 0f ? 0f : turnedBack.Z / scale.Z);
    }

    internal void MarkStale()
    {
        if (_isStale)
        {
            return;
        }

        _isStale = true;
        foreach (var child in _owner.Children)
        {
            child.Transform.MarkStale();
        }
    }

    private void Refresh()
    {
        if (!_isStale)
        {
            return;
        }

        _isStale = false;
        if (Parent is { } parent)
        {
            _position = parent.TransformPoint(LocalPosition);
            _rotation = parent.Rotation * LocalRotation;
            _lossyScale = parent.LossyScale * LocalScale;
        }
        else
        {
            _position = LocalPosition;
            _rotation = LocalRotation;
            _lossyScale = LocalScale;
        }
    }
}
