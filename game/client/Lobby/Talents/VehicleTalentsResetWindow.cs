using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Talents;

/// <param name="Callback">Runs when the player confirms.</param>
/// <param name="IsOnePoint">Whether one point is taken back, and not all.</param>
public sealed record VehicleTalentsResetWindowArgs(VehicleTalentsWindow Window, Action? Callback, bool IsOnePoint = false) : IWindowArgs;

/// <summary>Asks the player to confirm a talent reset.</summary>
[Window(WindowItemType.Widget)]
public sealed class VehicleTalentsResetWindow : Window
{
    private Action? _callback;

    public required Text Header { get; init; }

    public required Text Message { get; init; }

    public required Button ButtonConfirm { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("talent reset", "", MessageTemplate.Width, MessageTemplate.Height);
        UIKit.QuietButton<Button>(frame.Body, "[ui_cancel]").InButtonRow(-1).Clicked += frame.Close.Click;
        return frame.HidingOnClose().Attach(new VehicleTalentsResetWindow
        {
            Header = frame.Title,
            Message = frame.AddMessage("undo", ""),
            ButtonConfirm = UIKit.MainButton<ButtonWidget>(frame.Body, "", 36f).InButtonRow(1),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        (_, _callback, var isOnePoint) = (VehicleTalentsResetWindowArgs)args!;
        var (header, message, button) = isOnePoint
            ? ("[ui_talents_reset_point]", "[ui_talents_reset_point_description]", "[ui_ok]")
            : ("[ui_lobby_talents_reset]", "[ui_lobby_talents_reset_description]", "[ui_reset]");
        Header.Value = Localization.Get(header);
        Message.Value = Localization.Get(message);
        UIFactory.Caption(ButtonConfirm).Value = Localization.Get(button);
        Transform.SetAsLastSibling();
    }

    protected override void OnCreated() => ButtonConfirm.Clicked += OnButtonConfirm;

    private void OnButtonConfirm()
    {
        _callback?.Invoke();
        UIManager.Instance.DirectlyHide<VehicleTalentsResetWindow>();
    }
}
