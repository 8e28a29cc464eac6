/*
 * Starts a configuration load at each timer tick unless the last one is still running. The flag is
 * set before the load starts and cleared by whichever callback ends it, so a slow load makes later
 * ticks return at once.
 */
using Grimtread.Server.Hosting;
using Vek.Core.Logging;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Backend.Maintenance;

/// <summary>Reloads the backend's game configuration once a minute.</summary>
public sealed class UpdateConfigComponent : BackendService
{
    private volatile bool _loadingFlag;

    [UpdateHandler(GameConfigLoader.ReloadPeriod)]
    public void LoadGameConfigs()
    {
        if (_loadingFlag)
            return;
        _loadingFlag = true;
        GameConfigLoader.Start(OnComplete, OnFail);
    }

    private void OnComplete()
    {
        Log.Info("matchmaking :: config updated");
        LogComponent.ApplyLevel();
        _loadingFlag = false;
    }

    private void OnFail()
    {
        Log.Error("matchmaking :: can not update config");
        _loadingFlag = false;
    }
}
