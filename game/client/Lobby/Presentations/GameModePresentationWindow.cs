using Grimtread.Model;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Presentations;

// SHELL(lobbyui)
[Window(WindowItemType.Window)]
public sealed class GameModePresentationWindow : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}

public sealed record GameModePresentationWindowArgs(GameMode Mode, Action? Callback) : IWindowArgs;
