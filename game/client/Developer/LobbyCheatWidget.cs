/*
 * Fills the cheat panel for the lobby, with buttons that change the profile and others that open
 * diagnostic displays. Subscribe also attaches the widget that shows the identities and the
 * component that listens for the developer keys, so both live on the panel's objects.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

[Window(WindowItemType.Widget)]
public sealed class LobbyCheatWidget : BaseCheatWidget
{
    private const float QuitDelay = 1f;

    protected override void Subscribe()
    {
        AddClosingButton("Open all", CheatTool.OpenAll);
        // The three buttons that add an amount leave the panel open, so they can be pressed
        // repeatedly.
        AddButton("+500 gold", static () => CheatTool.AddCoins(500));
        AddButton("+10 trophies", static () => CheatTool.AddTrophies(10));
        AddButton("+20 experience", static () => CheatTool.AddExp(LocalProfile.Instance.User.SelectedVehicleId, 20));
        AddClosingButton("Network graphs", ToggleNetworkOverlay);
        AddClosingButton("Identity strip", DebugOverlayWidget.Create);
        AddClosingButton("Bind account", static () => UIManager.Instance.Show<TestAuthorizationBindingWindow>());
        AddClosingButton("Reset and quit", static () => ResetAndQuit().Forget());
        Body.Object.Add(new SettingsDebugWidget
        {
            Label1 = UIKit.Label(Body, "").Across(Alignment.Bottom, 110f, 40f, 40f),
            Label2 = UIKit.Label(Body, "").Across(Alignment.Bottom, 60f, 40f, 40f),
        });
        Object.Add(new LobbyTestInterface());
    }

    private static async Task ResetAndQuit()
    {
        // The settings hold the device id, without which a player can't log in to their profile again.
        if (!CheatTool.IsAllowed)
            return;

        // Erases the device's settings before the request goes out, because the server disconnects
        // the client after a reset.
        StoredSettings.DeleteAll();
        CheatTool.Reset();
        // Gives the request a second to leave before the process ends.
        await Step.Seconds(QuitDelay);
        EngineHost.Current?.Quit();
    }
}
