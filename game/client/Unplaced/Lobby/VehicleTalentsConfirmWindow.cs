using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

public sealed record VehicleTalentsConfirmWindowArgs(
    VehicleTalentsWindow Window, VehicleTalentsWindowItem Item, Action? CallbackApply, Action? CallbackReset) : IWindowArgs;

/// <summary>A popup that applies or resets one talent through callbacks.</summary>
[Window(WindowItemType.Widget)]
public sealed class VehicleTalentsConfirmWindow : Window
{
    private VehicleTalentsConfirmWindowArgs _args = null!;

    public required Text LabelTitle { get; init; }

    public required Text LabelDescription { get; init; }

    public required Text LabelError { get; init; }

    public required LobbyVehicleConfirmButton Price { get; init; }

    public required Button ResetButton { get; init; }

    public required Button OkButton { get; init; }

    public Button ConfirmButton => Price.Button;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("talent confirmation", "", MessageTemplate.Width, 460f).HidingOnClose();
        return frame.Attach(new VehicleTalentsConfirmWindow
        {
            LabelTitle = frame.Title,
            LabelDescription = UIKit.Label(frame.Body, "", 36f).Tinted(Theme.Gain).Wrapped().Across(Alignment.Top, -140f, 90f, 60f),
            LabelError = UIKit.Label(frame.Body, "", 28f).Tinted(Theme.Enemy).Across(Alignment.Top, -236f, 44f, 60f),
            Price = LobbyVehicleConfirmButton.Create(frame.Body, "[ui_apply]").At(Alignment.Bottom, 205f, 30f, 380f, 116f),
            ResetButton = UIKit.QuietButton<Button>(frame.Body, "[ui_reset]").InButtonRow(-1),
            OkButton = UIKit.QuietButton<ButtonWidget>(frame.Body, "[ui_ok]").InButtonRow(0),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        _args = (VehicleTalentsConfirmWindowArgs)args!;
        var item = _args.Item;
        Price.Setup(_args.Window.ApplyPrice, LobbyData.Gold.Value, expNeed: 0, expExist: 0, hidePlus: false);
        ConfirmButton.Object.SetActive(item.CanApply);
        ResetButton.Object.SetActive(item.CanReset);
        OkButton.Object.SetActive(!item.CanApply && !item.CanReset);
        LabelTitle.Value = item.Talent.Type.GetLocalizedTitle();
        LabelDescription.Value = item.Talent.Type.GetLocalizedDescription(item.Talent.Value);
        LabelError.Value = item.ErrorText;
        Transform.SetAsLastSibling();
    }

    protected override void OnCreated()
    {
        OkButton.Clicked += () => Finish(null);
        ConfirmButton.Clicked += OnButtonConfirm;
        ResetButton.Clicked += OnButtonReset;
    }

    private static void Finish(Action? callback)
    {
        callback?.Invoke();
        UIManager.Instance.DirectlyHide<VehicleTalentsConfirmWindow>();
    }

    private void OnButtonConfirm()
    {
        new LobbyEvent("talents_confirmed_item").Launch();
        Sounds.Click();
        if (Price.IsGoldEnough)
            Finish(_args.CallbackApply);
        else
            LobbyInfoWindow.Show(InfoWindow.Type.NotEnougGold);
    }

    // A reset is free, so it does not depend on the player's gold.
    private void OnButtonReset()
    {
        new LobbyEvent("talents_reset_item").Launch();
        Sounds.Click();
        _args.Window.ConfirmPointReset(() => Finish(_args.CallbackReset));
    }
}
