using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>The button that leaves a trial battle for the lobby.</summary>
[Window(WindowItemType.Widget)]
public sealed class ExitBattleWidget : HudWindow
{
    public required Button ExitButton;

    protected override void OnCreated() => ExitButton.Clicked += Exit;

    private void Exit()
    {
        ExitButton.IsInteractable = false;
        Battle.Lifecycle.TerminateRound(DisconnectCode.ClientForceClose);
    }
}
