using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Particles;

/// <summary>Renders a ribbon through a list of world points.</summary>
public sealed class LineRenderer : Renderer
{
    private Vector3[] _points = [];
    private Ribbon? _ribbon;

    public float Width { get; set; } = 0.1f;

    /// <summary>The colour along the line, from the first point (0) to the last (1).</summary>
    public Gradient Colors { get; set; } = Gradient.White;

    /// <summary>Whether the ribbon lies flat on the ground instead of facing the camera.</summary>
    public bool IsLying { get; set; }

    /// <summary>The number of points. Added points start at the origin.</summary>
    public int PointCount
    {
        get => _points.Length;
        set => Array.Resize(ref _points, value);
    }

    public override Bounds Bounds
    {
        get
        {
            var half = Vector3.One * (Width * 0.5f);
            var box = new Bounds(_points.Length == 0 ? Transform.Position : _points[0], half);
            foreach (var point in _points)
                box = box.Including(new Bounds(point, half));

            return box;
        }
    }

    public Vector3 GetPoint(int index) => _points[index];

    public void SetPoint(int index, Vector3 point) => _points[index] = point;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _ribbon?.Destroy();
    }

    internal override void Collect(DrawList list)
    {
        if (_points.Length < 2 || DrawnMaterial is not { IsDestroyed: false } material)
            return;

        _ribbon ??= new Ribbon(Object.Name);
        _ribbon.Begin(_points.Length);
        for (var i = 0; i < _points.Length; i++)
        {
            var direction = _points[Math.Min(i + 1, _points.Length - 1)] - _points[Math.Max(i - 1, 0)];
            var place = i / (_points.Length - 1f);
            _ribbon.Add(_points[i], direction, IsLying ? Vector3.Up : list.View.Eye - _points[i], Width, Colors.At(place), place);
        }

        list.Add(_ribbon.Finish(), material, WorldMatrix.Identity, SortingOrder);
    }
}
