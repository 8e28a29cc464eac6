/*
 * Listens for spawn announcements between OnStart and OnStop, and opens the respawn window after a
 * configured delay if the announced character is the hero's. The round end controller is asked
 * after the delay, because the battle may have ended for the hero meanwhile.
 */
using Grimtread.Client.Hud.Status;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Engine.Routines;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Opens the respawn window when the server announces the hero's next spawn.</summary>
public sealed class SpawnController(GameMode mode, RoundEndController roundEnd) : ILifecycleListener
{
    private readonly CancellationTokenSource _running = new();
    private NetworkEventObserver<CharacterSpawnEvent>? _spawnObserver;

    public void OnStart() => _spawnObserver = new NetworkEventObserver<CharacterSpawnEvent>(OnCharacterSpawn);

    public void OnStop()
    {
        _spawnObserver?.Unsubscribe();
        _running.Cancel();
    }

    private void OnCharacterSpawn(CharacterSpawnEvent e)
    {
        var owners = OwnerManager.Instance;
        if (owners.GetHeroOwner() is not { } hero || hero.OwnerId != e.CharacterOwnerId.Value)
            return;

        if (!e.KillerOwnerId.IsInitialized)
            Log.Error("NO killer owner id; FIX it; Dont remove log before u fix it");
        // Without a killer id the hero counts as the killer, so null here means that an id was
        // sent but no such owner is known.
        var killer = owners.GetOwner(e.KillerOwnerId.ValueOr(hero.OwnerId));
        if (BattleInterface.IsShowingResults || (killer == null && mode.IsDeathAreaNeeded()) || mode.IsSinglePlayOnly())
            return;

        // Not awaited, so the preparation below does not wait for the delay.
        ShowRespawnWindow(new RespawnWindowArgs(e.SpawnTimestamp.ValueOr(TimeInfo.GlobalTimestamp), killer)).Forget();
        RespawnWindow.PrepareToOpen();
    }

    private async Task ShowRespawnWindow(RespawnWindowArgs args)
    {
        await Step.Seconds(GameConfigStorage.ConfigModel.Gameplay.RespawnWindowShowDelay, _running.Token);
        // Either flag means that an end screen has taken over, and the respawn window must not
        // cover it.
        if (roundEnd is { IsFinishProcessed: false, IsIntermediateProcessed: false })
            UIManager.Instance.Show<RespawnWindow>(args);
    }
}
