using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Talents;

/// <param name="TitleKey">The text key of the title, which says how much is reset.</param>
/// <param name="Callback">Runs when the player confirms.</param>
public sealed record VehicleTalentsResetWindowArgs(VehicleTalentsWindow Window, string TitleKey, Action? Callback) : IWindowArgs;

/// <summary>Asks the player to confirm a talent reset.</summary>
[Window(WindowItemType.Widget)]
public sealed class VehicleTalentsResetWindow : Window
{
    private Action? _callback;

    public required Text LabelTitle { get; init; }

    public required Button ButtonConfirm { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("talent reset", "", MessageTemplate.Width, MessageTemplate.Height);
        frame.AddMessage("undo", "[ui_lobby_talents_reset_description]");
        UIKit.QuietButton<Button>(frame.Body, "[ui_cancel]").InButtonRow(-1).Clicked += frame.Close.Click;
        return frame.HidingOnClose().Attach(new VehicleTalentsResetWindow
        {
            LabelTitle = frame.Title,
            ButtonConfirm = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_reset]", 36f).InButtonRow(1),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        (_, var title, _callback) = (VehicleTalentsResetWindowArgs)args!;
        LabelTitle.Value = Localization.Get(title);
        Transform.SetAsLastSibling();
    }

    protected override void OnCreated() => ButtonConfirm.Clicked += OnButtonConfirm;

    private void OnButtonConfirm()
    {
        _callback?.Invoke();
        UIManager.Instance.DirectlyHide<VehicleTalentsResetWindow>();
    }
}
