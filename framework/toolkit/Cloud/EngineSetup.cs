using Vek.Cloud.Client;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Engine.Device;
using Vek.Network.GameServer;
using Vek.Toolkit.Battle;

namespace Vek.Toolkit.Cloud;

/// <summary>Connects the framework's client runtime to the engine.</summary>
public static class EngineSetup
{
    /// <summary>
    /// Starts the cloud client on the engine's frames, together with the battle simulation's client managers and messages. Call it before
    /// anything uses <see cref="CloudEngine.Instance"/>; further calls do nothing.
    /// </summary>
    public static void InitCloudClient() => CloudEngine.Init(Init, InitSimulation);

    /// <summary>The cloud client's start hook: routes the log to the engine's log and makes the engine tick the scheduler.</summary>
    public static void Init()
    {
        Log.UseCustomLog = true;
        Log.PrintTimestamp = true;

        // The log outlives a reset of the managers, so a second start must not subscribe twice.
        Log.OnCustomLogInfo -= EngineLog.Info;
        Log.OnCustomLogWarning -= EngineLog.Warning;
        Log.OnCustomLogError -= EngineLog.Error;
        Log.OnCustomLogInfo += EngineLog.Info;
        Log.OnCustomLogWarning += EngineLog.Warning;
        Log.OnCustomLogError += EngineLog.Error;

        TimingManager.RegisterProvider(EngineUpdatesProvider.CreateProvider());
    }

    private static void InitSimulation()
    {
        ClientInitialization.Init();
        NetworkOperationFactory.Init(typeof(Simulation.Client.Initialization).Assembly);
    }
}
