using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Cloud.Client;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App.Loading;

/// <param name="MessageKey">The localisation key of the reason.</param>
/// <param name="Callback">Called after the retry button has closed the window.</param>
public sealed record LoadingErrorWindowArgs(string MessageKey, Action Callback) : IWindowArgs;

/// <summary>The window that explains why loading has stopped and offers a retry.</summary>
[Window(WindowItemType.Popup)]
public sealed class LoadingErrorWindow : Window
{
    public const string DamagedFilesKey = "[ui_error_window_code_damaged_files]";

    private Action? _callback;

    public required Text Message { get; init; }

    public required Button ButtonRetry { get; init; }

    public override bool IsCloseAvailable => false;

    public static string KeyOf(ConnectionErrorType error) => error switch
    {
        ConnectionErrorType.MasterFailed => "[ui_error_window_code_master_failed]",
        ConnectionErrorType.MasterNoServers => "[ui_error_window_code_master_no_servers]",
        ConnectionErrorType.ConnectionFailed => "[ui_error_window_code_connection_failed]",
        _ => "[ui_error_window_code_no_internet]",
    };

    public static SceneObject Build()
    {
        var frame = WindowFrame.Notice("loading error", "[ui_error_window_title]", MessageTemplate.Width, MessageTemplate.Height);
        return frame.Attach(new LoadingErrorWindow
        {
            Message = frame.AddMessage("warning", ""),
            ButtonRetry = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_retry]", 36f).InButtonRow(0),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        (var messageKey, _callback) = (LoadingErrorWindowArgs)args!;
        Message.Value = Localization.Get(messageKey);
    }

    protected override void OnCreated() => ButtonRetry.Clicked += OnButtonRetry;

    private void OnButtonRetry()
    {
        if (!IsShowing())
            return;

        UIManager.Instance.DirectlyHide<LoadingErrorWindow>();
        _callback?.Invoke();
    }
}
