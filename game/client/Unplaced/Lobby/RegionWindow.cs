using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Platform.Storage;
using Vek.Cloud.Client;
using Vek.Core.Identifiers;
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Chooses the preferred server region and drops the connection, so that the next one uses it.</summary>
[Window(WindowItemType.Popup)]
public sealed class RegionWindow : Window
{
    private static readonly (RegionType Region, string Key)[] Regions =
    [
        (RegionType.Undefined, "[ui_settings_region_auto]"),
        (RegionType.WesternEurope, "[ui_settings_region_western_europe]"),
        (RegionType.NorthAmerica, "[ui_settings_region_north_america]"),
        (RegionType.SoutheastAsia, "[ui_settings_region_southeast_asia]"),
    ];

    public required IReadOnlyList<(RegionType Region, Button Button)> Buttons { get; init; }

    public static SceneObject Build()
    {
        var frame = ChoiceListTemplate.CreateFrame("region", "[ui_settings_region]", Regions.Length);
        return frame.Attach(
            new RegionWindow { Buttons = [.. Regions.Select((entry, i) => (entry.Region, frame.AddChoice(i, entry.Key)))] });
    }

    public static void SetRegion(RegionType region)
    {
        LocalStorage.SetPreferredRegion(region);
        CloudEngine.Instance.StopConnection(DisconnectCode.ClientForceClose);
    }

    public override void OnShow(IWindowArgs? args)
    {
        foreach (var (region, button) in Buttons)
            ChoiceListTemplate.ShowChosen(button, region == LocalStorage.GetPreferredRegion());
    }

    protected override void OnCreated()
    {
        foreach (var (region, button) in Buttons)
            button.Clicked += () => SetRegion(region);
    }
}
