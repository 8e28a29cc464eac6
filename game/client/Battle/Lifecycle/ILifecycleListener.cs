namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>A controller that lives for one battle and is driven by <see cref="BattleLifecycle"/>.</summary>
public interface ILifecycleListener
{
    /// <summary>The map is loaded; the client has not joined the battle room yet.</summary>
    void OnCreate()
    {
    }

    /// <summary>The start presentation is over. Not called when the battle ends before that.</summary>
    void OnStart()
    {
    }

    /// <summary>The round has finished, lost its connection or been left. May come without <see cref="OnStart"/>.</summary>
    void OnStop()
    {
    }

    /// <summary>The battle scene is being unloaded.</summary>
    void OnDestroy()
    {
    }
}
