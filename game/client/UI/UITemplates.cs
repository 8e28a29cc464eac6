/*
 * Fills the shared registries at startup of the UI: sounds first, then the sound hook of windows,
 * then the builder method for each window or widget type.
 */
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Widgets;
using Vek.Engine.Templates;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI;

/// <summary>Registers the templates and sounds that all scenes share.</summary>
public static class UITemplates
{
    public static void Register()
    {
        ShippedSounds.Register();
        // Looks the player up at each showing rather than once here, so a window opens silently
        // while no player exists and a later one is picked up.
        Window.ShowSound = () => AudioAmbientPlayer.Instance?.SimplePlay(Sounds.Clips.PopupWindowShow);

        ObjectTemplates.Register<LobbyInfoWindow>(InfoWindow.Build<LobbyInfoWindow>);
        ObjectTemplates.Register<BattleInfoWindow>(InfoWindow.Build<BattleInfoWindow>);
        ObjectTemplates.Register<DisconnectedWindow>(DisconnectedWindow.Build);
        ObjectTemplates.Register<SceneLoadingWindow>(SceneLoadingWindow.Build);
        ObjectTemplates.Register<GameUpdateWindow>(GameUpdateWindow.Build);
        ObjectTemplates.Register<MaintenanceWindow>(MaintenanceWindow.Build);
        ObjectTemplates.Register<LoadingWindow>(LoadingWindow.Build);
        ObjectTemplates.Register<InactiveWarningWidget>(InactiveWarningWidget.Build);
        ObjectTemplates.Register<PopupTextWidget>(PopupTextWidget.Build);
    }
}
