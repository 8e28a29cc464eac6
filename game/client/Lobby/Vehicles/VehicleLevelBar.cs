/*
 * Shows a vehicle's level on a plate at the left of an experience bar. Create builds the controls
 * once and leaves the level text empty, so Show must follow to fill them. Each further Show
 * overwrites all three from the module it is given.
 */
using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>A vehicle's level with the experience towards the next one.</summary>
public sealed class VehicleLevelBar : Component
{
    public required Text LabelLevel { get; init; }

    public required Text LabelExpProgress { get; init; }

    public required Slider SliderExpProgress { get; init; }

    public static VehicleLevelBar Create(Transform parent)
    {
        var root = UIFactory.Box(parent, "level bar");
        var (bar, progress) = UIKit.LabelledBar(root, "bar-blue");
        // The inset of 62 leaves room for the plate, which is 54 wide.
        bar.Filling(62f, 7f, 0f, 7f);
        var plate = UIKit.Decor(root, "plate-blue").At(Alignment.Left, 0f, 0f, 54f, 54f);
        return root.Object.Add(new VehicleLevelBar
        {
            LabelLevel = UIKit.Title(plate.Transform, "").Tinted(Theme.TextOnBright).Filling(4f),
            LabelExpProgress = progress,
            SliderExpProgress = bar,
        });
    }

    public void Show(VehicleLevelModule level)
    {
        LabelLevel.Value = level.Level.ToString();
        // At the top level the range gives way to "max" and the bar is full.
        LabelExpProgress.Value = level.IsMax ? "max" : $"{level.ExpMin} / {level.ExpMax}";
        SliderExpProgress.Value = level.IsMax ? 1f : level.LevelProgress;
    }
}
