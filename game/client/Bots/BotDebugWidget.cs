/*
 * Shows a slider panel whose value is polled on each update, printed beside the slider and, in the
 * development environment, written to BotManager.DebugBotProximityRatio. Build creates the
 * controls in code and hands them to the component; OnUpdate does the rest. Nothing is read back
 * from BotManager, so the slider starts at its own value and, in development, overwrites the ratio
 * on the first update.
 */
using System.Globalization;
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Client.Bots;

/// <summary>A developer's slider for <see cref="BotManager.DebugBotProximityRatio"/>.</summary>
[Window(WindowItemType.Widget)]
public sealed class BotDebugWidget : Window
{
    /// <summary>
    /// NaN equals nothing, itself included, so the first update gets past the equality check and
    /// fills the label.
    /// </summary>
    private float _shownValue = float.NaN;

    public required Slider SliderBotProximity { get; init; }

    public required Text TextValue { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("bot debug");
        var panel = UIFactory.Panel(root).At(Alignment.Left, 24f, 0f, 420f, 120f);
        UIFactory.Title(panel.Transform, "Bot proximity", Theme.Small).At(Alignment.Top, 0f, -12f, 380f, 36f);
        var slider = UIFactory.Slider(panel.Transform).At(Alignment.Left, 28f, -20f, 270f, 32f);
        var value = UIFactory.Label(panel.Transform, "").At(Alignment.Right, -16f, -20f, 90f, 32f);
        return root.Object.Add(new BotDebugWidget { SliderBotProximity = slider, TextValue = value, CoroutineAnimation = false }).Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
    }

    protected override void OnUpdate()
    {
        if (SliderBotProximity.Value == _shownValue)
            return;

        _shownValue = SliderBotProximity.Value;
        TextValue.Value = _shownValue.ToString("0.##", CultureInfo.InvariantCulture);
        if (Application.Environment == Environment.Development)
            BotManager.Instance.DebugBotProximityRatio = _shownValue;
    }
}
