/*
 * Places a level mark on a progress bar in proportion to the maximum level, and colours its labels
 * by whether the current level has reached it.
 */
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>Marks the level on a gear's progress bar at which its passive effect grows.</summary>
public sealed class UpgradeGearPassiveSeparator : Component
{
    public required SceneObject Separator { get; init; }

    public required Text LabelLevel { get; init; }

    public required Text LabelValue { get; init; }

    /// <summary>The width of the whole bar.</summary>
    public float MaxWidth { get; init; }

    public void Configurate(int currentLevel, int separatorLevel, int maxLevel, string value)
    {
        var rect = (RectTransform)Transform;
        var isReached = currentLevel >= separatorLevel;
        // A mark at the maximum level would fall on the bar's end, so its separator is hidden.
        Separator.SetActive(separatorLevel < maxLevel);
        // The offset is measured from the bar's centre: with a width of 400, level 3 of 10 gives
        // 400 × (0.3 - 0.5) = -80. The cast prevents integer division, and maxLevel must not be 0.
        rect.AnchoredPosition = rect.AnchoredPosition with { x = MaxWidth * ((float)separatorLevel / maxLevel - 0.5f) };
        (LabelLevel.Value, LabelLevel.Color) = (separatorLevel.ToString(), isReached ? Theme.TextStrong : Theme.TextQuiet);
        (LabelValue.Value, LabelValue.Color) = (value, isReached ? Theme.Gain : Theme.TextQuiet);
    }
}
