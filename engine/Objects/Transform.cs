using Vek.Core.Geometry;
using Vek.Engine.Templates;

namespace Vek.Engine.Objects;

/// <summary>
/// An object's node in the hierarchy and its position, rotation and scale relative to the parent. World values are computed lazily and
/// cached until this transform or an ancestor changes.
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

    /// <summary>The children in order, which on a canvas is also the draw order.</summary>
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

    /// <summary>The index among the siblings. Setting it past the end moves the object last.</summary>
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

    /// <summary>Position relative to the parent. A <c>RectTransform</c> derives it from its anchors.</summary>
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

    /// <summary>Local rotation in degrees; each angle reads back in the range 0 to 360.</summary>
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

    /// <summary>World position; on a canvas, pixels from the lower left corner of the screen.</summary>
    [NotCopied]
    public Vector3 Position
    {
        get
        {
            UpdateWorldPose();
            return _position;
        }
        set => LocalPosition = Parent == null ? value : Parent.InverseTransformPoint(value);
    }

    [NotCopied]
    public Quaternion Rotation
    {
        get
        {
            UpdateWorldPose();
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

    /// <summary>World scale: the local scales of this transform and its ancestors, multiplied per axis.</summary>
    public Vector3 Scale
    {
        get
        {
            UpdateWorldPose();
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

    /// <summary>Increases whenever the world pose may have changed. Store and compare it to detect changes.</summary>
    public int Version
    {
        get
        {
            UpdateWorldPose(); // Changed() only increments the version while the cache is valid
            return _version;
        }
    }

    /// <summary>Moves this object to another parent, as its last child; null makes it a root.</summary>
    /// <param name="keepsWorldPose">True to keep the world pose, false to keep the local values.</param>
    public void SetParent(Transform? parent, bool keepsWorldPose = true)
    {
        if (parent == Parent)
            return;

        for (var above = parent; above != null; above = above.Parent)
        {
            if (above == this)
                throw new ArgumentException($"\"{Object.Name}\" can't become a child of \"{parent!.Object.Name}\", its descendant");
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

    /// <summary>Transforms a point from local to world space.</summary>
    public Vector3 TransformPoint(Vector3 point)
    {
        UpdateWorldPose();
        return _position + _rotation * (_scale * point);
    }

    /// <summary>Transforms a point from world to local space. An axis scaled to 0 gives 0.</summary>
    public Vector3 InverseTransformPoint(Vector3 point)
    {
        UpdateWorldPose();
        return Divide(_rotation.Inverse * (point - _position), _scale);
    }

    /// <summary>Rotates a direction from world to local space, without scaling it.</summary>
    public Vector3 InverseTransformDirection(Vector3 direction) => Rotation.Inverse * direction;

    /// <summary>Creates the default transform for a new child.</summary>
    protected internal virtual Transform CreateForChild() => new();

    /// <summary>Called when children are added, removed or reordered.</summary>
    protected virtual void OnChildrenChanged()
    {
    }

    /// <summary>
    /// Invalidates the cached world pose. Call it when the local pose changes other than through the setters of this class.
    /// </summary>
    protected void Changed()
    {
        if (!_isWorldKnown)
            return; // already dirty, and so are all descendants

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

    private void UpdateWorldPose()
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
