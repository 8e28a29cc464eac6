namespace Grimtread.Client.Battle.Lifecycle;

// SHELL(battle)
public interface ILifecycleListener
{
    void OnCreate();

    void OnStart();

    void OnStop();

    void OnDestroy();
}
