using System.Collections;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI.Dialogs;
using Vek.Core.Scheduling;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>The message that explains to a player why the way into a battle has ended in the lobby.</summary>
internal static class MatchMakingFailureNotice
{
    // Longer than other messages: the player has been waiting and may have looked away.
    private const float StaySeconds = 8f;

    public static void ShowInLobby()
    {
        // A first battle that fails is started again instead.
        if (LocalStorage.IsBattleTutorialCompleted)
            LobbySceneEventsWaiter.Instance.EnqueueAction(() => TimingManager.Instance.StartCoroutine(Show()));
    }

    private static IEnumerator Show()
    {
        while (!UIManager.Instance.IsWindowSpawned<LobbyMainInterface>())
            yield return null;

        UIManager.Instance.Show<BattleInfoWindow>(new InfoWindowArgs("[ui_matchmaking_disconnected]") { StaySeconds = StaySeconds });
    }
}
