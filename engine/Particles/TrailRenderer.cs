using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;

namespace Vek.Engine.Particles;

/// <summary>Renders a fading ribbon behind a moving object.</summary>
public sealed class TrailRenderer : Renderer
{
    private const int MaxPoints = 64;

    private readonly (Vector3 At, double Time)[] _points = new (Vector3, double)[MaxPoints]; // a ring, the oldest first
    private int _first;
    private int _count;
    private Ribbon? _ribbon;
    private Bounds _bounds;

    /// <summary>While false, the trail stops growing and fades out.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Seconds until a segment disappears.</summary>
    public float Lifetime { get; set; } = 0.5f;

    /// <summary>Width at the object.</summary>
    public float StartWidth { get; set; } = 0.2f;

    /// <summary>Width at the tail.</summary>
    public float EndWidth { get; set; }

    /// <summary>The colour along the trail, from the object (0) to the tail (1).</summary>
    public Gradient Colors { get; set; } = Gradient.White;

    /// <summary>Distance in world units after which a new segment starts.</summary>
    public float PieceLength { get; set; } = 0.25f;

    /// <summary>Whether the trail lies flat on the ground, like tyre marks, instead of facing the camera.</summary>
    public bool IsLying { get; set; }

    public int PointCount => _count;

    public override Bounds Bounds => _count == 0 ? new Bounds(Transform.Position, Vector3.Zero) : _bounds;

    private ref (Vector3 At, double Time) this[int index] => ref _points[(_first + index) % MaxPoints];

    /// <summary>Removes the whole trail. Call it after teleporting the object.</summary>
    public void Clear() => _count = 0;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Clear();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _ribbon?.Destroy();
    }

    protected override void OnLateUpdate()
    {
        while (_count > 0 && FrameTime.Elapsed - this[0].Time > Lifetime)
        {
            _first = (_first + 1) % MaxPoints;
            _count--;
        }

        if (IsEmitting)
            Follow();

        if (_count > 0)
            Measure();
    }

    internal override void Collect(DrawList list)
    {
        if (_count < 2 || DrawnMaterial is not { IsDestroyed: false } material || !list.IsInView(_bounds))
            return;

        _ribbon ??= new Ribbon(Object.Name);
        _ribbon.Begin(_count);
        for (var i = 0; i < _count; i++)
        {
            var (at, time) = this[i];
            var age = MathOperations.Clamp01((float)(FrameTime.Elapsed - time) / Lifetime);
            var direction = this[Math.Min(i + 1, _count - 1)].At - this[Math.Max(i - 1, 0)].At;
            var facing = IsLying ? Vector3.Up : list.View.Eye - at;
            _ribbon.Add(at, direction, facing, StartWidth + (EndWidth - StartWidth) * age, Colors.At(age), age);
        }

        list.Add(_ribbon.Finish(), material, WorldMatrix.Identity, SortingOrder);
    }

    /// <summary>Keeps the last point on the object, and starts a new one once the segment is long enough.</summary>
    private void Follow()
    {
        var at = Transform.Position;
        if (_count < 2 || (this[_count - 1].At - this[_count - 2].At).Length >= PieceLength)
        {
            if (_count == MaxPoints)
            {
                _first = (_first + 1) % MaxPoints;
                _count--;
            }

            _count++;
        }

        this[_count - 1] = (at, FrameTime.Elapsed);
    }

    private void Measure()
    {
        var box = new Bounds(this[0].At, Vector3.One * StartWidth);
        for (var i = 1; i < _count; i++)
            box = box.Including(new Bounds(this[i].At, Vector3.One * StartWidth));

        _bounds = box;
    }
}
