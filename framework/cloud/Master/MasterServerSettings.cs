using Newtonsoft.Json;

namespace Vek.Cloud.Master;

/// <summary>How a <see cref="MasterServer"/> works.</summary>
public sealed record MasterServerSettings
{
    /// <summary>The first part of every path: "development", "beta".</summary>
    public string Environment { get; init; } = "development";

    /// <summary>The address to listen on; "0.0.0.0" lets other machines in.</summary>
    public string Address { get; init; } = "127.0.0.1";

    /// <summary>0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>Where clients reach the servers that run on the master server's own machine.</summary>
    public string PublicHost { get; init; } = "127.0.0.1";

    /// <summary>
    /// Only servers in these networks may report. Clients know the same keys as servers do: anybody else could draw the players to a server
    /// of his own.
    /// </summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public IReadOnlyList<string> ServerNetworks { get; init; } = ["127.0.0.0/8"];

    /// <summary>
    /// Whether all other servers start after this one. Otherwise no battle servers are listed for the first seconds, in which servers that
    /// outlived the previous master server report again.
    /// </summary>
    [JsonIgnore]
    public bool StartsFirst { get; init; }

    /// <summary>Clients of an older version are asked to update.</summary>
    public int CurrentVersion { get; init; }

    /// <summary>Clients of an older version can't play.</summary>
    public int MinVersion { get; init; }

    /// <summary>Nobody can play.</summary>
    public bool IsInMaintenance { get; init; }
}
