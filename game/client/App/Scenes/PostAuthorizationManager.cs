/*
 * Listens for the lobby scene being configured and then sends a round of requests and resets, on
 * every visit to the lobby and not just the first.
 */
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Social.Presence;
using Grimtread.Model.Messages;
using Vek.Core.Events;
using Vek.Core.Registry;
using Vek.Network;

namespace Grimtread.Client.App.Scenes;

/// <summary>Fetches the player's pending data from the server whenever the lobby opens.</summary>
internal sealed class PostAuthorizationManager : BaseManager<PostAuthorizationManager>
{
    public PostAuthorizationManager() => _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);

    private static void OnSceneContextEvent(SceneContextEvent e)
    {
        if (!e.IsConfigured(SceneName.LobbyScene))
            return;

        PlayersInfoManager.Instance.RequestAndCacheHeroInfo();
        // ActivateBattleSceneTask reads the same manager to decide on a rejoin, so this affects
        // which battle the next battle scene picks.
        RejoinManager.Instance.Reset();
        new ClaimRemoteGiftTask(ClaimRemoteGiftTask.RequestType.List).Launch();
        NetworkPool.GetOperation<ClaimPostAuthorizationRequest>().Send();
        UserStatusManager.Instance.UpdateHeroStatus();
    }
}
