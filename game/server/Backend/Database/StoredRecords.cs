using Grimtread.Server.Contracts;

namespace Grimtread.Server.Backend.Database;

/// <summary>A profile as the database holds it.</summary>
public sealed class StoredProfile
{
    public int UserId { get; init; }

    public string Name { get; init; } = string.Empty;

    /// <summary>The saved profile without its <see cref="SaveStamp"/>.</summary>
    public string Document { get; init; } = string.Empty;

    /// <summary>The profile's revision; 0 until the first save.</summary>
    public long Revision { get; init; }

    /// <summary>The private channel of the lobby server that has the profile open; empty after the final save of a login.</summary>
    public string LobbyChannel { get; init; } = string.Empty;
}

/// <summary>The ids that can identify a profile. An empty one is absent.</summary>
public sealed record Credentials(string DeviceId = "", string GoogleId = "", string AppleId = "", string FacebookId = "");

/// <summary>The part of a user's presence that survives a restart, because it admits the user to a battle.</summary>
public sealed record StoredSession
{
    public int SessionId { get; init; }

    public string PassportToken { get; init; } = string.Empty;
}
