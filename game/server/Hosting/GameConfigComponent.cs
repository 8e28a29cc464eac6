/*
 * Starts a configuration load on each update tick unless one is still running, and passes the
 * reloaded performance-meter settings on to the meter. GameConfigLoader reports the end through
 * one of two callbacks, and both clear the flag that blocks the next load.
 */
using Grimtread.Model;
using Grimtread.Model.Rules;
using Grimtread.Server.Contracts;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Hosting;

/// <summary>Reloads the game configuration of a lobby or battle server once a minute, in step with the backend.</summary>
public sealed class GameConfigComponent : IContextComponent
{
    /// <summary>
    /// Volatile because the update handler sets it while the loader's callbacks, which may run on
    /// another thread, clear it.
    /// </summary>
    private volatile bool _loadingFlag;

    public void Init(BaseContext context) => ApplyPerformanceMeterSettings();

    [UpdateHandler(GameConfigLoader.ReloadPeriod)]
    public void LoadGameConfigs()
    {
        Log.Info($"config :: start loading configs, pending loading flag = {_loadingFlag} version = {Application.Version}");
        if (_loadingFlag)
            return;
        // Set before Start, whose callback may run before it returns; setting it afterwards could
        // leave the flag true and block later reloads.
        _loadingFlag = true;
        GameConfigLoader.Start(OnConfigTaskComplete, OnConfigTaskFailed);
    }

    private static void ApplyPerformanceMeterSettings()
    {
        var settings = GameConfigStorage.ConfigModel.PerformanceMeter;
        // Reconfigures the meter only when a setting differs, so an unchanged reload leaves it
        // alone.
        if (settings.Enabled != PerformanceMeter.Enabled || settings.FrameSize != PerformanceMeter.FrameSize)
            PerformanceMeter.Configurate(settings.Enabled, settings.FrameSize);
    }

    private void OnConfigTaskComplete()
    {
        Log.Info("config :: loading configs completed");
        _loadingFlag = false;
        ApplyPerformanceMeterSettings();
    }

    private void OnConfigTaskFailed()
    {
        Log.Error("Config update failed");
        InformManager.SendMessage("Can not update config", important: true);
        _loadingFlag = false;
    }
}
