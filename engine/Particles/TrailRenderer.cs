using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;

namespace Vek.Engine.Particles;

/// <summary>A band that the object draws behind itself and that fades at its far end.</summary>
public sealed class TrailRenderer : Renderer
{
    private const int MaxPoints = 64;

    private readonly (Vector3 At, float Time)[] _points = new (Vector3, float)[MaxPoints]; // a ring, the oldest first
    private int _first;
    private int _count;
    private float _time;
    private Ribbon? _ribbon;
    private Bounds _bounds;

    /// <summary>Off: no new band grows and the old one fades.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Seconds until a piece of it has gone.</summary>
    public float Lifetime { get; set; } = 0.5f;

    /// <summary>At the object.</summary>
    public float StartWidth { get; set; } = 0.2f;

    /// <summary>At the far end.</summary>
    public float EndWidth { get; set; }

    /// <summary>From the object (0) to the far end (1).</summary>
    public Gradient Colors { get; set; } = Gradient.White;

    /// <summary>A new piece starts after so many units.</summary>
    public float PieceLength { get; set; } = 0.25f;

    /// <summary>Flat on the ground, like the marks of tyres; otherwise it turns to the eye.</summary>
    public bool IsLying { get; set; }

    public int PointCount => _count;

    public override Bounds Bounds => _count == 0 ? new Bounds(Transform.Position, Vector3.Zero) : _bounds;

    private ref (Vector3 At, float Time) this[int index] => ref _points[(_first + index) % MaxPoints];

    /// <summary>Takes the whole band away: to call when the object was put somewhere else.</summary>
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
        _time += FrameTime.Delta;
        while (_count > 0 && _time - this[0].Time > Lifetime)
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
        if (_count < 2 || DrawnMaterial is not { IsDestroyed: false } material || !list.Sees(_bounds))
            return;

        _ribbon ??= new Ribbon(Object.Name);
        _ribbon.Begin(_count);
        for (var i = 0; i < _count; i++)
        {
            var (at, time) = this[i];
            var age = MathOperations.Clamp01((_time - time) / Lifetime);
            var direction = this[Math.Min(i + 1, _count - 1)].At - this[Math.Max(i - 1, 0)].At;
            var facing = IsLying ? Vector3.Up : list.View.Eye - at;
            _ribbon.Add(at, direction, facing, StartWidth + (EndWidth - StartWidth) * age, Colors.At(age), age);
        }

        list.Add(_ribbon.Finish(), material, WorldMatrix.Identity, SortingOrder);
    }

    /// <summary>The last point sits on the object; once it is far enough from the one before, it stays and a new one follows.</summary>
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

        this[_count - 1] = (at, _time);
    }

    private void Measure()
    {
        var box = new Bounds(this[0].At, Vector3.One * StartWidth);
        for (var i = 1; i < _count; i++)
            box = box.Including(new Bounds(this[i].At, Vector3.One * StartWidth));

        _bounds = box;
    }
}
