using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle;
using Grimtread.Server.Battle.Offline;
using Vek.Cloud.Client;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Servers;
using Vek.Toolkit.Cloud;
using Application = Grimtread.Model.Application;

namespace Grimtread.Client.Session.Offline;

/// <summary>
/// Runs the in-process battle server during the battle scene, and keeps the support link through which its room stores the result on a
/// real battle server.
/// </summary>
public sealed class SupportOfflineModeManager : BaseManager<SupportOfflineModeManager>, IOfflineBattleHost
{
    private readonly SupportOfflineModeScenario _scenario = new();

    public SupportOfflineModeManager()
    {
        _ = new EventObserver<RoomPassportReceivedEvent>(OnRoomPassportReceivedEvent);
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        _ = new EventObserver<ApplicationPauseEvent>(OnApplicationPauseEvent);
        _scenario.OnScenarioChainFailed += () => OnScenarioChainFailed?.Invoke();
        _scenario.OnGameServerDisconnected += code => OnGameServerDisconnected?.Invoke(code);
    }

    /// <summary>A step of the support link has failed.</summary>
    public event Action? OnScenarioChainFailed;

    /// <summary>The support link has dropped and will not be restarted. The argument is the disconnect code.</summary>
    public event Action<int>? OnGameServerDisconnected;

    public bool IsDeveloper => LocalProfile.Instance.User.IsDevelopment;

    private BaseNetworkEngine Link => _scenario.NetworkEngine;

    public void SaveResults(BattleResult battleResult)
    {
        Log.Info("support offline mode :: save results");
        if (!Link.IsConnected())
        {
            Log.Error("Cannot save result because network engine is disconnected");
            return;
        }

        var request = NetworkPool.GetOperation<SaveBattleResultRequest>();
        request.BattleResult.Value = battleResult;
        new SendRequestTask(request, Link).Launch();
    }

    public void DeletePassport(string passportToken)
    {
        Log.Info("support offline mode :: delete passport");
        if (Link.IsConnected())
        {
            var request = NetworkPool.GetOperation<DeleteRoomPassportRequest>();
            request.RoomPassportToken.Value = passportToken;
            new SendRequestTask(request, Link).Launch();
        }
        else
        {
            Log.Error("support offline mode :: cannot delete passport because network engine is disconnected");
        }

        OfflineModeCache.Clear();
    }

    /// <summary>Drops the support link as a time-out would.</summary>
    public void Disconnect() => Link.Disconnect(DisconnectCode.SystemTimeout);

    private static void OnApplicationPauseEvent(ApplicationPauseEvent e) => ThreadScheduler.SetIsEnabled(!e.IsPause);

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsConfigured(SceneName.LobbyScene))
        {
            Log.Info("support offline mode :: lobby scene configurated");
            OfflineBattleServer.Stop();
        }
        else if (e.IsUnloaded(SceneName.BattleScene))
        {
            Log.Info("support offline mode :: scene unloaded");
            _scenario.Stop();
        }
        else if (e.IsConfigured(SceneName.BattleScene))
        {
            Log.Info("support offline mode :: battle scene configurated");
            OfflineBattleServer.Start(new BattleContextInitializer(Application.Environment.GetDescription(), 0, this));
        }
    }

    private void OnRoomPassportReceivedEvent(RoomPassportReceivedEvent e)
    {
        if (!e.Passport.IsOfflineMode)
        {
            Log.Info("support offline mode :: OnRoomPassportReceivedEvent - Not Offline mode");
            OfflineBattleServer.Stop();
        }
        else if (LocalStorage.IsBattleTutorialCompleted && !InventoryManager.Instance.IsIsolatedTutorial)
        {
            Log.Info("support offline mode :: OnRoomPassportReceivedEvent - Offline mode");
            _scenario.Start(e.Passport);
        }
    }
}
