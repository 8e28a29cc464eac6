using Grimtread.Client.Session.Connection;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Client.Session.Scenes;

/// <summary>Ends what a scene has started. It completes inside its launch and never blocks a transition.</summary>
internal abstract class DeactivateBaseTask : SubscribableTask<DeactivateBaseTask>
{
    protected override void Activate()
    {
        base.Activate();
        Log.Info(GetType().Name + ":Activate");
        Deactivate();
        Complete();
    }

    protected virtual void Deactivate()
    {
    }
}

internal sealed class DeactivateBattleSceneTask : DeactivateBaseTask;

internal sealed class DeactivateLobbySceneTask : DeactivateBaseTask
{
    protected override void Deactivate() => DisconnectionLifecycle.Instance.Stop();
}
