using Vek.Cloud.Server;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Hosting;

/// <summary>Applies the process's log level once a minute, in case the game configuration has changed it.</summary>
public sealed class LogComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [UpdateHandler(60_000)]
    public void Update() => ServerLogLevel.Apply();
}
