using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.UI.Widgets;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Home;

/// <summary>The main screen's panel of the selected vehicle. It also puts that vehicle into the hangar.</summary>
public sealed class LobbyVehicleWidget : InventoryWidget
{
    private const float SelectWidth = 184f;

    public required SceneObject ContainerLevel { get; init; }

    public required SceneObject ContainerPlayEnabled { get; init; }

    public required SceneObject ContainerPlayDisabled { get; init; }

    public required Text LabelVehicleName { get; init; }

    public required VehicleLevelBar LevelBar { get; init; }

    /// <summary>Shows the unspent talent points.</summary>
    public required NotificationWidget TalentsBadge { get; init; }

    public required Button ButtonSelectVehicle { get; init; }

    public Transform TransformSelectVehicle => ButtonSelectVehicle.Transform;

    private static VehicleConfig.Identifier Selected
    {
        get => LobbyData.User.SelectedVehicleId;
        set => LobbyData.User.SelectedVehicleId = value;
    }

    public static LobbyVehicleWidget Create(Transform parent, SceneObject playEnabled, SceneObject playDisabled)
    {
        var panel = UIFactory.Panel(parent, "vehicle").Rect;
        var level = UIKit.Group(panel, "level").Filling(0f, 0f, SelectWidth, 0f);
        var select = UIKit.QuietButton<Button>(panel, "[ui_lobby_vehicles]", 22f).At(Alignment.Right, -18f, 0f, 170f, 124f);
        UIFactory.Caption(select).Across(Alignment.Bottom, 14f, 30f, 10f);
        UIKit.Icon(select.Transform, "vehicle").Tinted(Theme.TextStrong).At(Alignment.Top, 0f, -4f, 84f, 84f);
        select.Object.Add(new ImageHighlightBehaviour { IsFirst = true });
        return panel.Object.Add(new LobbyVehicleWidget
        {
            ContainerLevel = level.Object,
            ContainerPlayEnabled = playEnabled,
            ContainerPlayDisabled = playDisabled,
            LabelVehicleName = UIKit.Title(level, "", Theme.Large).Aligned(Alignment.Left).Across(Alignment.Top, -20f, 54f, 30f),
            LevelBar = VehicleLevelBar.Create(level).Across(Alignment.Bottom, 22f, 54f, 28f),
            TalentsBadge = NotificationWidget.CreateGreen(select.Transform),
            ButtonSelectVehicle = select,
        });
    }

    /// <summary>The vehicles that the player owns, in configuration order, followed by the "no vehicle" entry.</summary>
    public static List<VehicleConfig.Identifier> GetOpenedVehicleList() =>
        [.. LobbyData.Play.AvailableVehicles.Where(LobbyData.Slots.IsOpened), VehicleConfig.Identifier.Undefined];

    /// <summary>Selects the first owned vehicle when the selected one is not owned.</summary>
    public static void Reselect()
    {
        var opened = GetOpenedVehicleList();
        if (!opened.Contains(Selected))
            Selected = opened[0];
    }

    public void OnShow()
    {
        Reselect();
        LobbyData.User.ValidateSkin(Selected);
        ShowVehicle(0);
    }

    public void Select(VehicleConfig.Identifier identifier, int direction)
    {
        if (identifier == Selected)
            return;

        Selected = identifier;
        ShowVehicle(direction);
    }

    public void ShowVehicle(int direction)
    {
        SelectedVehicleContainer.Instance?.SelectedVehicle.Show(Selected, LobbyData.User.SelectedVehicleSkinIndex(Selected), direction);
        UpdateWidget();
    }

    public override void UpdateWidget()
    {
        var hasVehicle = Selected != VehicleConfig.Identifier.Undefined;
        ContainerLevel.SetActive(hasVehicle);
        ContainerPlayEnabled.SetActive(hasVehicle);
        ContainerPlayDisabled.SetActive(!hasVehicle);
        if (!hasVehicle)
        {
            TalentsBadge.SetValue(0);
            return;
        }

        var level = VehicleLevelModule.ForHero(Selected, 0);
        LabelVehicleName.Value = Localization.OfVehicle(Selected, "title");
        LevelBar.Show(level);
        TalentsBadge.SetValue(level.TalentsLeft);
    }

    public void ShowSelectVehicle() => SetSelectVisible(true);

    public void HideSelectVehicle() => SetSelectVisible(false);

    protected override void OnCreated()
    {
        if (Selected == VehicleConfig.Identifier.Undefined)
            Selected = LobbyData.Play.DefaultVehicle;
        OnShow();
    }

    private void SetSelectVisible(bool isVisible)
    {
        ButtonSelectVehicle.Object.SetActive(isVisible);
        ContainerLevel.Transform.Filling(0f, 0f, isVisible ? SelectWidth : 0f, 0f);
    }
}
