using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;
using static Grimtread.Client.UI.Dialogs.DisconnectedWindowArg;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>Explains why the connection ended. Only its button closes it.</summary>
[Window(WindowItemType.Popup)]
public sealed class DisconnectedWindow : Window
{
    private Action? _onButtonOk;

    public required Text Header { get; init; }

    public required Text Message { get; init; }

    public required Button ButtonOk { get; init; }

    public override bool IsCloseAvailable => false;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Notice("disconnected", "", MessageTemplate.Width, MessageTemplate.Height);
        return frame.Attach(new DisconnectedWindow
        {
            Header = frame.Title,
            Message = frame.AddMessage("warning", ""),
            ButtonOk = UIKit.MainButton<ButtonWidget>(frame.Body, "", 36f).At(Alignment.Bottom, 0f, 40f, 520f, 96f),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        var (reason, onOk) = (DisconnectedWindowArg)args!;
        if (reason == DisconnectCase.InactivityError)
            new BattleInactivityEvent(BattleInactivityEvent.Type.Kicked).Launch();

        _onButtonOk = onOk;
        var (header, message, button) = GetKeys(reason);
        Header.Value = Localization.Get(header);
        Message.Value = Localization.Get(message);
        UIFactory.Caption(ButtonOk).Value = Localization.Get(button);
    }

    protected override void OnCreated() => ButtonOk.Clicked += OnButtonOk;

    private static (string Header, string Message, string Button) GetKeys(DisconnectCase reason) => reason switch
    {
        DisconnectCase.InactivityError =>
            ("[ui_disconnect_window_inactive_title]", "[ui_disconnect_window_inactive_descr]", "[ui_disconnect_window_kick_descr_ok]"),
        DisconnectCase.KickedFromBattle =>
            ("[ui_disconnect_window_kick_title]", "[ui_disconnect_window_kick_descr]", "[ui_disconnect_window_kick_descr_ok]"),
        DisconnectCase.LostConnection => (
            "[ui_lobby_disconnected_window_title]",
            "[ui_lobby_disconnected_window_description]",
            "[ui_lobby_disconnected_window_button_ok]"),
        DisconnectCase.DuplicateUser =>
            ("[ui_authorization_Failed_label]", "[ui_authorization_Failed_description]", "[ui_authorization_reconnect_button]"),
        _ => ("", "", ""),
    };

    private void OnButtonOk()
    {
        UIManager.Instance.Hide();
        _onButtonOk?.Invoke();
    }
}
