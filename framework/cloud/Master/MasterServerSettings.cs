using Newtonsoft.Json;

namespace Vek.Cloud.Master;

/// <summary>Settings of a <see cref="MasterServer"/>.</summary>
public sealed record MasterServerSettings
{
    /// <summary>The first segment of every URL path, such as "development" or "beta".</summary>
    public string Environment { get; init; } = "development";

    /// <summary>The address to listen on. "0.0.0.0" accepts connections from other machines.</summary>
    public string Address { get; init; } = "127.0.0.1";

    /// <summary>The port to listen on, or 0 for any free port.</summary>
    public int Port { get; init; }

    /// <summary>The host that is advertised to clients for servers that register over loopback and name no host of their own.</summary>
    public string PublicHost { get; init; } = "127.0.0.1";

    /// <summary>The networks from which servers may register, or an empty list for all networks.</summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public IReadOnlyList<string> ServerNetworks { get; init; } = [];

    /// <summary>
    /// What only the deployment's servers know. It must be random, because anybody can try keys at the master server.
    /// </summary>
    [JsonIgnore]
    public string ServerKey { get; init; } = string.Empty;

    /// <summary>
    /// True if all other servers start after this one. If false, no battle servers are listed for the first few seconds, while servers that
    /// outlived the previous master server register again.
    /// </summary>
    [JsonIgnore]
    public bool StartsFirst { get; init; }

    /// <summary>
    /// A URL path, such as "/home", below which this master server also responds. A client that uses it can't reach another master server
    /// that has taken the port.
    /// </summary>
    [JsonIgnore]
    public string BasePath { get; init; } = string.Empty;

    /// <summary>The latest client version. Older clients are asked to update.</summary>
    public int CurrentVersion { get; init; }

    /// <summary>The oldest client version that is allowed to play.</summary>
    public int MinVersion { get; init; }

    /// <summary>When true, clients are told that the game is down for maintenance.</summary>
    public bool IsInMaintenance { get; init; }
}
