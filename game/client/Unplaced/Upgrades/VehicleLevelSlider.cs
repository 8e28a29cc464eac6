/*
 * Shows the blueprint progress of a vehicle as a bar with a "parts/needed" label. Create builds
 * the bar, icon and label under one root, and Configurate then fills them from the lobby slots and
 * the vehicle's config. When there are parts to show, Configurate passes the fraction to
 * SetSliderValue, which also shows the bar again after an earlier call has hidden it.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>The blueprints collected for a locked vehicle. It shows nothing for an owned one.</summary>
public sealed class VehicleLevelSlider : Component
{
    public required Slider Slider { get; init; }

    public required SceneObject BlueprintIcon { get; init; }

    public required Text Text { get; init; }

    public static VehicleLevelSlider Create(Transform parent)
    {
        var root = UIFactory.Box(parent, "blueprints");
        return root.Object.Add(new VehicleLevelSlider
        {
            Slider = UIFactory.Bar(root, "bar-blue").Filling(),
            BlueprintIcon = UIKit.Icon(root, "blueprint").At(Alignment.Left, -24f, 0f, 56f, 56f).Object,
            Text = UIKit.Title(root, "", Theme.Small).Outlined().Filling(),
        });
    }

    public void Configurate(VehicleConfig.Identifier vehicle)
    {
        var isOpened = LobbyData.Slots.IsOpened(vehicle);
        // An owned vehicle and one without a slot both count as 0 parts, so both take the early
        // return below.
        var parts = isOpened ? 0 : LobbyData.Slots.GetVehicleSlot(vehicle)?.PartsCount ?? 0;
        BlueprintIcon.SetActive(parts != 0);
        if (parts == 0)
        {
            Slider.Object.SetActive(false);
            Text.Value = isOpened ? "" : Localization.Get("[ui_lobby_leagues_window_league_number]", 1);
            Text.Color = Theme.Legendary;
            return;
        }

        var needed = Application.Get<VehicleConfigStorage>(ABTestConfiguration.UserCategory).GetConfig(vehicle)?.MinPartAmount ?? 0;
        // The lower bound of 1 avoids a division by zero when the config is missing or asks for no
        // parts.
        SetSliderValue((float)parts / Math.Max(1, needed));
        Text.Value = $"{parts}/{needed}";
    }

    public void SetSliderValue(float value)
    {
        Slider.Object.SetActive(true);
        Slider.Value = value;
        // The bar turns green from a full set on: 10 of 10 parts gives 1, while 5 of 10 gives 0.5
        // and stays blue.
        Slider.Bar!.Get<Image>()!.Sprite = Sprite.Load(value >= 1f ? "bar-green" : "bar-blue");
        Text.Color = Theme.TextStrong;
    }
}
