using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Talents;

/// <param name="Callback">Runs when the player confirms.</param>
public sealed record VehicleTalentsResetWindowArgs(VehicleTalentsWindow Window, Action? Callback) : IWindowArgs;

/// <summary>Asks the player to confirm a talent reset.</summary>
[Window(WindowItemType.Widget)]
public sealed class VehicleTalentsResetWindow : Window
{
    private Action? _callback;

    public required Button ButtonConfirm { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("talent reset", "[ui_lobby_talents_reset]", MessageTemplate.Width, MessageTemplate.Height);
        frame.AddMessage("undo", "[ui_lobby_talents_reset_description]");
        UIKit.QuietButton<Button>(frame.Body, "[ui_cancel]").InButtonRow(-1).Clicked += frame.Close.Click;
        return frame.HidingOnClose().Attach(new VehicleTalentsResetWindow
        {
            ButtonConfirm = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_reset]", 36f).InButtonRow(1),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        _callback = ((VehicleTalentsResetWindowArgs)args!).Callback;
        Transform.SetAsLastSibling();
    }

    protected override void OnCreated() => ButtonConfirm.Clicked += OnButtonConfirm;

    private void OnButtonConfirm()
    {
        _callback?.Invoke();
        UIManager.Instance.DirectlyHide<VehicleTalentsResetWindow>();
    }
}
