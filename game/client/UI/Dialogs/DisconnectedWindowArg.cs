using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

public sealed record DisconnectedWindowArg(DisconnectedWindowArg.DisconnectCase CurrentDisconnectCase, Action? OnButtonOkHandler)
    : IWindowArgs
{
    public enum DisconnectCase
    {
        Undefined = 0,
        InactivityError = 1,
        KickedFromBattle = 2,
        LostConnection = 3,
        DuplicateUser = 4,
    }
}
