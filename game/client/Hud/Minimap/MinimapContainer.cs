using Grimtread.Client.Battle.Lifecycle;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>Holds the minimap, which it lays out from the current map's own configuration and scenery.</summary>
public sealed class MinimapContainer : Component
{
    /// <summary>The minimap's frame, or null when the current map has no configuration.</summary>
    public RectTransform? MinimapRoot { get; private set; }

    protected override void OnCreated()
    {
        if (BattleLifecycle.Instance.MapConfig is { } map)
            MinimapRoot = MinimapTemplate.Build(Transform, map).Root;
    }
}
