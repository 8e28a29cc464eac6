using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Endlessly squashes and stretches its object: width and height move in opposite directions.</summary>
public sealed class PulsarWidget : Component
{
    private Vector3 _initialScale;
    private float _elapsed;

    public float Amplitude { get; init; } = 0.05f;

    /// <summary>Seconds from one extreme to the other.</summary>
    public float Time { get; init; } = 1f;

    protected override void OnCreated() => _initialScale = Transform.LocalScale;

    protected override void OnEnabled() => _elapsed = 0f;

    protected override void OnUpdate()
    {
        _elapsed = (_elapsed + FrameTime.Delta) % (2f * Time);
        var stretch = Amplitude * (1f - 2f * MathF.Abs(_elapsed / Time - 1f));
        Transform.LocalScale = new Vector3(_initialScale.x * (1f + stretch), _initialScale.y * (1f - stretch), 1f);
    }
}
