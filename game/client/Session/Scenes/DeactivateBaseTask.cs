using Grimtread.Client.Session.Connection;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Client.Session.Scenes;

/// <summary>Base of the tasks that clean up after a scene. They complete synchronously and never block a transition.</summary>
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
