using Vek.Core.Collections;

namespace Vek.Cloud.Rooms;

public interface IRoomCreationOptions
{
    /// <summary>A <see cref="FilterPredicate"/> for each datum that a player must bring.</summary>
    IDataTable Filter { get; set; }

    /// <summary>Whatever the game wants to know about the room.</summary>
    IDataTable Properties { get; set; }

    IRoomConfig Config { get; set; }
}

public interface IGroupCreationOptions
{
    /// <summary>A <see cref="FilterPredicate"/> for each datum that a player must bring.</summary>
    IDataTable Filter { get; set; }

    /// <summary>Whatever the game wants to know about the group.</summary>
    IDataTable Properties { get; set; }

    IGroupConfig Config { get; set; }
}

/// <summary>With what a room begins.</summary>
public sealed class RoomCreationOptions : IRoomCreationOptions
{
    public IDataTable Filter { get; set; } = new DataTable();

    public IDataTable Properties { get; set; } = new DataTable();

    public IRoomConfig Config { get; set; } = RoomConfig.Default();

    public static RoomCreationOptions Default() => new();
}

/// <summary>With what a group begins.</summary>
public sealed class GroupCreationOptions : IGroupCreationOptions
{
    public IDataTable Filter { get; set; } = new DataTable();

    public IDataTable Properties { get; set; } = new DataTable();

    public IGroupConfig Config { get; set; } = GroupConfig.Default();

    public static GroupCreationOptions Default() => new();
}
