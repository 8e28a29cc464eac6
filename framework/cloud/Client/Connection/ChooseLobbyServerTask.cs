using Vek.Cloud.Client.Callbacks;
using Vek.Core.Settings;
using Vek.Core.Tasks;

namespace Vek.Cloud.Client.Connection;

/// <summary>Runs the chain up to the choice of a lobby server and completes with that server.</summary>
internal sealed class ChooseLobbyServerTask(CloudScenario scenario, CloudSettings settings) : SubscribableTask<ChooseLobbyServerTask>
{
    public IConnectionConfig? LobbyServerConfig { get; private set; }

    /// <summary>Fails the task unless it has ended, so that it cannot mistake the outcome of a later chain for its own.</summary>
    public void Cancel()
    {
        if (IsDone)
            return;

        Unsubscribe();
        Fail();
    }

    protected override void Activate()
    {
        base.Activate();
        CloudEvents.Instance.OnScenarioChainFailed += Cancel;
        CloudEvents.Instance.OnFinishChooseBestServer += OnServerChosen;
        scenario.Start(settings);
    }

    private void OnServerChosen(IConnectionConfig config)
    {
        if (IsDone)
            return;

        LobbyServerConfig = config;
        Unsubscribe();
        Complete();
    }

    private void Unsubscribe()
    {
        CloudEvents.Instance.OnScenarioChainFailed -= Cancel;
        CloudEvents.Instance.OnFinishChooseBestServer -= OnServerChosen;
    }
}
