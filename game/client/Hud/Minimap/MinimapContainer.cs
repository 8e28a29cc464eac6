using Grimtread.Client.Battle.Lifecycle;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>Holds the minimap, which it lays out from the current map's own configuration and scenery.</summary>
public sealed class MinimapContainer : Component
{
    /// <summary>The minimap's frame, or null before <see cref="Setup"/>.</summary>
    public RectTransform? MinimapRoot { get; private set; }

    /// <summary>Builds the minimap of the battle's map, once.</summary>
    public void Setup(BattleSession battle) => MinimapRoot ??= MinimapTemplate.Build(Transform, battle).Root;
}
