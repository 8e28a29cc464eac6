using Vek.Core.Registry;

namespace Grimtread.Client.Session.Offline;

// SHELL(flow)
public sealed class SupportOfflineModeManager : BaseManager<SupportOfflineModeManager>
{
    public Action? OnScenarioChainFailed { get; set; }

    public Action<int>? OnGameServerDisconnected { get; set; }
}
