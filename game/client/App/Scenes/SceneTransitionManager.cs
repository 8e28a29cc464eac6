using Grimtread.Client.App.Loading;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Battle;
using Vek.Core.Events;
using Vek.Core.Registry;

namespace Grimtread.Client.App.Scenes;

/// <summary>Launches the activation task of each scene when it raises its context event.</summary>
public sealed class SceneTransitionManager : BaseManager<SceneTransitionManager>
{
    private BattleConfiguration? _preparedBattle;

    public SceneTransitionManager() => _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);

    /// <inheritdoc cref="ClientOptions.GetServerStart"/>
    internal Func<Task>? GetServerStart { get; set; }

    /// <summary>Goes to the battle scene and plays this battle on the in-process server, without a lobby server.</summary>
    public void PlayIsolated(BattleConfiguration battle)
    {
        _preparedBattle = battle;
        Vek.Cloud.Client.Inventory.InventoryManager.Instance.IsIsolatedTutorial = true;
        SceneManager.ProcessToBattleScene();
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.Type != SceneContextEvent.EventType.SceneConfigurated)
            return;

        Vek.Core.Tasks.Task activation = e.Scene switch
        {
            SceneName.LoadingScene => new ActivateLoadingSceneTask(GetServerStart),
            SceneName.BattleScene => new ActivateBattleSceneTask(_preparedBattle),
            SceneName.LobbyScene => new ActivateLobbySceneTask(),
            _ => throw new ArgumentOutOfRangeException(nameof(e), e.Scene, "no such scene"),
        };

        _preparedBattle = null;
        activation.Launch();
    }
}
