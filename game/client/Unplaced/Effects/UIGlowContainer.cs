using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>A set of glows that are switched off together.</summary>
public sealed class UIGlowContainer : Component
{
    public List<UIGlowWidget> GlowWidgets { get; init; } = [];

    public void DisableAll() => GlowWidgets.ForEach(glow => glow.Disable());
}
