using Vek.Core.Collections;

namespace Vek.Cloud.Rooms;

public interface IRoomCreationOptions
{
    /// <summary>A <see cref="FilterPredicate"/> for each value that a joining player must provide.</summary>
    IDataTable Filter { get; set; }

    /// <summary>Game-specific room data.</summary>
    IDataTable Properties { get; set; }

    IRoomConfig Config { get; set; }
}

public interface IGroupCreationOptions
{
    /// <summary>A <see cref="FilterPredicate"/> for each value that a joining player must provide.</summary>
    IDataTable Filter { get; set; }

    /// <summary>Game-specific group data.</summary>
    IDataTable Properties { get; set; }

    IGroupConfig Config { get; set; }
}

/// <summary>The initial settings of a room.</summary>
public sealed class RoomCreationOptions : IRoomCreationOptions
{
    public IDataTable Filter { get; set; } = new DataTable();

    public IDataTable Properties { get; set; } = new DataTable();

    public IRoomConfig Config { get; set; } = RoomConfig.Default();

    public static RoomCreationOptions Default() => new();
}

/// <summary>The initial settings of a group.</summary>
public sealed class GroupCreationOptions : IGroupCreationOptions
{
    public IDataTable Filter { get; set; } = new DataTable();

    public IDataTable Properties { get; set; } = new DataTable();

    public IGroupConfig Config { get; set; } = GroupConfig.Default();

    public static GroupCreationOptions Default() => new();
}
