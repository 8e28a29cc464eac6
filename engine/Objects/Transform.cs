using Vek.Core.Geometry;
using Vek.Engine.Templates;

namespace Vek.Engine.Objects;

/// <summary>
/// Where an object stands: its place in the tree and its pose, measured from the parent. The pose in the world is worked out
/// when somebody asks for it and kept until something above changes.
/// </summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];

    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;

    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private bool _isWorldKnown;
    private int _version;

    public Transform? Parent { get; private set; }

    public int ChildCount => _children.Count;

    /// <summary>In order; for the canvas that is also the drawing order.</summary>
    public IReadOnlyList<Transform> Children => _children;

    public Transform Root
    {
        get
        {
            var top = this;
            while (top.Parent != null)
                top = top.Parent;

            return top;
        }
    }

    /// <summary>The place among the siblings. A number past the end means the last place.</summary>
    [NotCopied]
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;

            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.OnChildrenChanged();
        }
    }

    /// <summary>Measured from the parent. A kind of transform that is placed by rules answers where they put it.</summary>
    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            Changed();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            Changed();
        }
    }

    /// <summary>Degrees, each read back in 0 to 360.</summary>
    [NotCopied]
    public Vector3 LocalEulerAngles
    {
        get => _localRotation.EulerAngles;
        set => LocalRotation = Quaternion.Euler(value);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            Changed();
        }
    }

    /// <summary>In the world; on the canvas in pixels from the lower left corner of the screen.</summary>
    [NotCopied]
    public Vector3 Position
    {
        get
        {
            FindWorld();
            return _position;
        }
        set => LocalPosition = Parent == null ? value : Parent.InverseTransformPoint(value);
    }

    [NotCopied]
    public Quaternion Rotation
    {
        get
        {
            FindWorld();
            return _rotation;
        }
        set => LocalRotation = Parent == null ? value : Parent.Rotation.Inverse * value;
    }

    [NotCopied]
    public Vector3 EulerAngles
    {
        get => Rotation.EulerAngles;
        set => Rotation = Quaternion.Euler(value);
    }

    /// <summary>The scales of all ancestors and its own, multiplied axis by axis.</summary>
    public Vector3 Scale
    {
        get
        {
            FindWorld();
            return _scale;
        }
    }

    [NotCopied]
    public Vector3 Forward
    {
        get => Rotation * Vector3.Forward;
        set => Rotation = Quaternion.LookRotation(value);
    }

    public Vector3 Right => Rotation * Vector3.Right;

    public Vector3 Up => Rotation * Vector3.Up;

    /// <summary>Grows whenever the pose in the world may have changed: keep the number to notice it.</summary>
    public int Version
    {
        get
        {
            FindWorld(); // a change is only counted once somebody has read the pose before it
            return _version;
        }
    }

    /// <summary>Moves this object with all below it to another parent (null: to the top), as the last child.</summary>
    /// <param name="keepsWorldPose">True: it stays where it is in the world. False: it keeps its local values.</param>
    public void SetParent(Transform? parent, bool keepsWorldPose = true)
    {
        if (parent == Parent)
            return;

        for (var above = parent; above != null; above = above.Parent)
        {
            if (above == this)
                throw new ArgumentException($"\"{Object.Name}\" can't become a child of \"{parent!.Object.Name}\", which lies below it");
        }

        if (parent is { IsDestroyed: true })
            throw new InvalidOperationException($"\"{Object.Name}\" can't move below \"{parent.Object.Name}\", which is destroyed");

        var (position, rotation, scale) = (Position, Rotation, Scale);
        var scene = Object.Scene;
        Detach();
        if (parent == null)
        {
            scene.Add(Object);
        }
        else
        {
            Object.OwnScene?.Remove(Object);
            AttachToParent(parent);
        }

        if (keepsWorldPose)
        {
            Rotation = rotation;
            LocalScale = parent == null ? scale : Divide(scale, parent.Scale);
            Position = position;
        }

        Changed();
        Activation.Refresh(Object);
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public bool IsChildOf(Transform other)
    {
        for (var above = this; above != null; above = above.Parent)
        {
            if (above == other)
                return true;
        }

        return false;
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void LookAt(Vector3 point) => Forward = point - Position;

    /// <summary>From this object's space to the world.</summary>
    public Vector3 TransformPoint(Vector3 point)
    {
        FindWorld();
        return _position + _rotation * (_scale * point);
    }

    /// <summary>From the world to this object's space. An axis scaled to 0 gives 0.</summary>
    public Vector3 InverseTransformPoint(Vector3 point)
    {
        FindWorld();
        return Divide(_rotation.Inverse * (point - _position), _scale);
    }

    /// <summary>Turns a direction into the world; its length stays.</summary>
    public Vector3 TransformDirection(Vector3 direction) => Rotation * direction;

    public Vector3 InverseTransformDirection(Vector3 direction) => Rotation.Inverse * direction;

    /// <summary>A fresh transform of the kind that children of this one get by default.</summary>
    protected internal virtual Transform CreateForChild() => new();

    /// <summary>Children came, went or changed places.</summary>
    protected virtual void OnChildrenChanged()
    {
    }

    /// <summary>To call when the local pose changes by other means than the setters here.</summary>
    protected void Changed()
    {
        if (!_isWorldKnown)
            return; // nobody has looked since the last change, so all below are marked already

        _isWorldKnown = false;
        _version++;
        foreach (var child in _children)
            child.Changed();
    }

    internal void AttachToParent(Transform parent)
    {
        Parent = parent;
        parent._children.Add(this);
        parent.OnChildrenChanged();
    }

    internal void Detach()
    {
        var parent = Parent;
        Parent = null;
        if (parent != null && parent._children.Remove(this))
            parent.OnChildrenChanged();
    }

    private static Vector3 Divide(Vector3 value, Vector3 scale) => new(
        scale.x == 0f ? 0f : value.x / scale.x,
        scale.y == 0f ? 0f : value.y / scale.y,
        scale.z == 0f ? 0f : value.z / scale.z);

    private void FindWorld()
    {
        if (_isWorldKnown)
            return;

        _isWorldKnown = true;
        if (Parent == null)
        {
            (_position, _rotation, _scale) = (LocalPosition, _localRotation, _localScale);
            return;
        }

        _position = Parent.TransformPoint(LocalPosition);
        _rotation = Parent._rotation * _localRotation;
        _scale = Parent._scale * _localScale;
    }
}
