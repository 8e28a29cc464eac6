using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Tints all graphics that were active under its object when it was created.</summary>
public sealed class TintGraphics : Component
{
    private TintItem[] _tintItems = [];

    /// <summary>The blend factor towards <see cref="TintColor"/>, from 0 to 1.</summary>
    public float TintPercents { get; init; } = 0.2f;

    public Color TintColor { get; init; } = Color.Black;

    public void SetTintActive(bool isActive)
    {
        foreach (var (graphic, baseColor) in _tintItems)
            graphic.Color = Color.Lerp(baseColor, TintColor, isActive ? TintPercents : 0f);
    }

    protected override void OnCreated() =>
        _tintItems = [.. Object.AllInChildren<Graphic>().Select(graphic => new TintItem(graphic, graphic.Color))];

    private readonly record struct TintItem(Graphic Graphic, Color BaseColor);
}
