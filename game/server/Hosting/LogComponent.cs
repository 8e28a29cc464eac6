using Grimtread.Model.Rules;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Hosting;

/// <summary>Applies the log level of the game configuration once a minute, in case it has changed.</summary>
public sealed class LogComponent : IContextComponent
{
    public static void ApplyLevel() => Log.Settings.LogLevel = GameConfigStorage.ConfigModel.Debug.ServerLogLevel;

    public void Init(BaseContext context)
    {
    }

    [UpdateHandler(60_000)]
    public void Update() => ApplyLevel();
}
