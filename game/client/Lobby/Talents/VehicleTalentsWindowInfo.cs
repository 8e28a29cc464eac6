using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Talents;

/// <summary>The details of the selected talent, with the buttons that apply and reset one point.</summary>
public sealed class VehicleTalentsWindowInfo : InventoryWidget
{
    private VehicleTalentsWindowItem? _item;

    public required SceneObject ContainerSelected { get; init; }

    public required SceneObject ContainerUnselected { get; init; }

    public required Transform ContainerImage { get; init; }

    /// <summary>The vehicle's image, shown while no talent is selected.</summary>
    public required Image ImageVehicle { get; init; }

    public required Image ImageMain { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelCount { get; init; }

    public required Text LabelText { get; init; }

    public required Text LabelError { get; init; }

    public required LobbyVehicleConfirmButton Price { get; init; }

    public required Button ResetButton { get; init; }

    public Button ApplyButton => Price.Button;

    public static VehicleTalentsWindowInfo Create(Transform parent)
    {
        var panel = UIFactory.Panel(parent, "details").Rect;
        var selected = UIKit.Group(panel, "selected");
        UIKit.Decor(selected, "halo").Tinted(Theme.OwnVehicle.WithAlpha(0.22f)).At(Alignment.Top, 0f, 0f, 480f, 330f);
        var image = UIKit.Decor(selected, "disc").At(Alignment.Top, 0f, -56f, 210f, 210f).Rect;
        var unselected = UIKit.Group(panel, "unselected");
        UIKit.Decor(unselected, "halo").Tinted(Theme.Ally.WithAlpha(0.25f)).At(Alignment.Top, 0f, -40f, 540f, 400f);
        UIKit.Label(unselected, "[ui_talents_choose]", Theme.Medium).Tinted(Theme.TextStrong).Wrapped()
            .Across(Alignment.Top, -430f, 100f, 50f);
        UIKit.Label(unselected, "[ui_talents_help]", 26f).Wrapped().Across(Alignment.Bottom, 60f, 240f, 50f);
        return panel.Object.Add(new VehicleTalentsWindowInfo
        {
            ContainerSelected = selected.Object,
            ContainerUnselected = unselected.Object,
            ImageVehicle = UIKit.Icon(unselected, "vehicle").At(Alignment.Top, 0f, -70f, 500f, 325f),
            ContainerImage = image,
            ImageMain = UIKit.Icon(image, "star").Tinted(Theme.OwnVehicle).Filling(46f),
            LabelTitle = UIKit.Title(selected, "", Theme.Large).Across(Alignment.Top, -296f, 56f, 30f),
            LabelCount = UIKit.Title(selected, "").Tinted(Theme.TextQuiet).Across(Alignment.Top, -354f, 44f, 30f),
            LabelText = UIKit.Label(selected, "", Theme.Medium).Tinted(Theme.Gain).Wrapped().Across(Alignment.Top, -420f, 130f, 40f),
            LabelError = UIKit.Label(selected, "", 28f).Tinted(Theme.TextQuiet).Wrapped().Across(Alignment.Bottom, 40f, 124f, 40f),
            ResetButton = UIKit.QuietButton<Button>(selected, "[ui_talents_reset_point]", 28f).Across(Alignment.Bottom, 188f, 80f, 40f),
            Price = LobbyVehicleConfirmButton.Create(selected, "[ui_apply]").Across(Alignment.Bottom, 40f, 124f, 40f),
        });
    }

    /// <summary>Shows a cell's talent, or the invitation to choose one for null.</summary>
    public void Show(VehicleTalentsWindowItem? item)
    {
        _item = item;
        ContainerSelected.SetActive(item != null);
        ContainerUnselected.SetActive(item == null);
        if (item == null)
            return;

        UpdateWidget();
        ApplyButton.Object.SetActive(item.CanApply);
        ResetButton.Object.SetActive(item.CanReset);
        ImageMain.Sprite = GlobalRegistry.Instance!.GetTalentsMainIcon(item.Talent.IconMain);
        LabelTitle.Value = item.Talent.Type.GetLocalizedTitle();
        LabelText.Value = item.Talent.Type.GetLocalizedDescription(item.Talent.Value);
        LabelCount.Value = item.CountText;
        LabelError.Value = item.ErrorText;
    }

    public override void UpdateWidget()
    {
        if (_item != null)
            Price.Setup(_item.Window.ApplyPrice, LobbyData.Gold.Value, expNeed: 1, expExist: 1, hidePlus: false);
    }

    protected override void OnCreated()
    {
        ApplyButton.Clicked += OnButtonApply;
        ResetButton.Clicked += OnButtonReset;
    }

    private void OnButtonApply()
    {
        new LobbyEvent("talents_confirmed_item").Launch();
        Sounds.Click();

        // The tutorial presses this button from code, also while it is hidden.
        if (_item is not { CanApply: true } item)
            return;

        if (!Price.IsGoldEnough)
        {
            LobbyInfoWindow.Show(InfoWindow.Type.NotEnougGold);
            return;
        }

        Pulses.Pop(ContainerImage);
        item.Pulse();
        item.Window.ApplyTalent(item.Talent);
    }

    private void OnButtonReset()
    {
        new LobbyEvent("talents_reset_item").Launch();
        Sounds.Click();
        if (_item is { } item)
            item.Window.ConfirmPointReset(() => item.Window.ResetTalent(item.Talent));
    }
}
