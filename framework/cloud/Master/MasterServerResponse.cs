namespace Vek.Cloud.Master;

/// <summary>The lobby servers that a client can connect to.</summary>
public sealed class MasterServerResponse
{
    public bool IsRegionValid { get; init; }

    public List<Server>? LobbyServer { get; init; }

    public sealed class Server
    {
        public string Ip { get; init; } = string.Empty;

        public int Port { get; init; }

        /// <summary>The transport: "tcp", or any other value for UDP.</summary>
        public string Protocol { get; init; } = string.Empty;

        public string Region { get; init; } = string.Empty;

        public override string ToString() => $"{{ ip = {Ip}; port = {Port}; protocol = {Protocol} }}";
    }
}
