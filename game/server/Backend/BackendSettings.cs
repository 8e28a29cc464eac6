namespace Grimtread.Server.Backend;

/// <summary>The settings of the backend's services.</summary>
public sealed record BackendSettings
{
    /// <summary>A PostgreSQL connection string. Without one the backend uses <see cref="DatabaseFile"/>.</summary>
    public string? Postgres { get; init; }

    /// <summary>The SQLite file. A relative path starts at the home folder.</summary>
    public string DatabaseFile { get; init; } = "backend.db";

    /// <summary>The JSON file that lists the gifts on offer; it need not exist. A relative path starts at the home folder.</summary>
    public string GiftFile { get; init; } = "gifts.json";

    /// <summary>Device ids whose profiles get developer rights when they log in.</summary>
    public IReadOnlyList<string> DeveloperDevices { get; init; } = [];
}
