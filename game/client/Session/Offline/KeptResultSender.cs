using System.Collections;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Messages;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Offline;

/// <summary>
/// Sends the player's kept results to the lobby server whenever the lobby opens. One that is refused is sent again at the next opening,
/// until it is too old: the refusal may come from a server that can't check it at the moment.
/// </summary>
internal sealed class KeptResultSender : BaseManager<KeptResultSender>
{
    private const long FirstRetryDelayMs = 5_000;

    private TimingCoroutine? _sending;

    public KeptResultSender() => _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);

    private static IEnumerator SendAll()
    {
        foreach (var kept in KeptResults.Load(LocalProfile.Instance.User.LocalUserId))
        {
            bool? isStored = null;
            for (var delay = FirstRetryDelayMs; isStored == null; delay *= 2)
            {
                var request = NetworkPool.GetOperation<SaveKeptResultRequest>();
                request.RoomPassportToken.Value = kept.PassportToken;
                request.BattleResult.Value = kept.Result;
                var task = new SendRequestTask<SaveKeptResultResponse>(request) { IncreasedTimeout = true, CanFailed = true };
                task.AddOnComplete(sent => isStored = sent.Response!.IsSuccessful.Value);
                task.Launch();
                while (!task.IsDone)
                    yield return null;
                if (isStored == null)
                    yield return new YieldWaitForMilliseconds(delay);
            }

            Log.Info($"kept results :: result {kept.Result.PassportHash} sent, stored = {isStored}");
            if (isStored.Value)
                KeptResults.Remove(kept.Result.PassportHash);
            else
                KeptResults.RemoveIfExpired(kept.Result.PassportHash);
        }
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsUnloaded(SceneName.LobbyScene))
            _sending?.Complete();
        else if (e.IsConfigured(SceneName.LobbyScene))
            _sending = TimingManager.Instance.StartCoroutine(SendAll());
    }
}
