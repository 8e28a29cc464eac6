using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle;
using Grimtread.Server.Battle.Offline;
using System.Collections;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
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
    private TimingCoroutine? _saving;

    public SupportOfflineModeManager()
    {
        _ = new EventObserver<RoomPassportReceivedEvent>(OnRoomPassportReceivedEvent);
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        _ = new EventObserver<ApplicationPauseEvent>(OnApplicationPauseEvent);
        _scenario.OnScenarioChainFailed += () => OnScenarioChainFailed?.Invoke();
        _scenario.OnGameServerDisconnected += code => OnGameServerDisconnected?.Invoke(code);
    }

    /// <summary>The support link could not be established.</summary>
    public event Action? OnScenarioChainFailed;

    /// <inheritdoc cref="SupportOfflineModeScenario.OnGameServerDisconnected"/>
    public event Action<int>? OnGameServerDisconnected;

    /// <summary>True from the end of the battle until the battle server has confirmed its result.</summary>
    public bool IsResultPending => _saving != null;

    public bool IsDeveloper => LocalProfile.Instance.User.IsDevelopment;

    private BaseNetworkEngine Link => _scenario.NetworkEngine;

    public void SaveResults(BattleResult battleResult)
    {
        Log.Info("support offline mode :: save results");
        if (_scenario.Passport is not { } passport)
        {
            Log.Error("Cannot save result because network engine is disconnected");
            return;
        }

        // Kept and sent at once, not in the routine's first step: the game may be closed before that.
        KeptResults.Add(LocalProfile.Instance.User.LocalUserId, passport, battleResult);
        _saving ??= TimingManager.Instance.StartCoroutine(ResendUntilSaved(battleResult, TrySend(battleResult)));
    }

    public void DeletePassport(string passportToken)
    {
        Log.Info("support offline mode :: delete passport");
        if (_scenario.IsEstablished)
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

    private SendRequestTask<SaveBattleResultResponse>? TrySend(BattleResult result)
    {
        if (!_scenario.IsEstablished)
            return null;

        var request = NetworkPool.GetOperation<SaveBattleResultRequest>();
        request.BattleResult.Value = result;
        var task = new SendRequestTask<SaveBattleResultResponse>(request, Link) { IncreasedTimeout = true, CanFailed = true };
        task.AddOnComplete(OnSaveResponse);
        task.Launch();
        return task;
    }

    private void OnSaveResponse(SendRequestTask<SaveBattleResultResponse> task)
    {
        if (!task.Response!.IsSuccessful.Value || _scenario.Passport is not { } passport)
            return;

        KeptResults.Remove(passport.Hash);
        StopSaving();
    }

    // Repeating is safe: the backend stores one result for a passport.
    private IEnumerator ResendUntilSaved(BattleResult result, SendRequestTask<SaveBattleResultResponse>? attempt)
    {
        while (IsResultPending)
        {
            // The battle server takes only a few requests on one link, so each attempt gets a new one.
            if (attempt is { IsDone: true })
            {
                attempt = null;
                Disconnect();
            }

            attempt ??= TrySend(result);
            yield return null;
        }
    }

    private void StopSaving()
    {
        _saving?.Complete();
        _saving = null;
    }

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
            StopSaving();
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
