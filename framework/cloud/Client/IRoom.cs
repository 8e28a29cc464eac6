using Vek.Cloud.Rooms;
using Vek.Core.Collections;

namespace Vek.Cloud.Client;

/// <summary>
/// The battle server room that the hero is in. Only its master may change it; a change returns false when it is refused or would change
/// nothing.
/// </summary>
public interface IRoom
{
    string Hash { get; }

    int Id { get; }

    string RoomName { get; }

    /// <summary>The creation time on the server's clock, in milliseconds.</summary>
    long CreatedTimestamp { get; }

    /// <summary>True once the server has confirmed that the hero left. A lost connection doesn't set it.</summary>
    bool Destroyed { get; }

    IPlayer? MasterPlayer { get; }

    IReadOnlyList<IPlayer> Players { get; }

    IRoomConfig RoomConfig { get; }

    /// <summary>The live filter table.</summary>
    IDataTable Filter { get; }

    /// <summary>A copy of the room's properties.</summary>
    IDataTable Properties { get; }

    bool ChangeMasterPlayer(IPlayer? player);

    /// <summary>Replaces the configuration; null means the default one.</summary>
    bool ChangeRoomConfig(IRoomConfig? config);

    /// <summary>Merges the entries into the filter.</summary>
    bool ChangeFilter(DataTable? filter);

    /// <summary>Merges the entries into the properties. All changes of one frame are sent in one request.</summary>
    bool ChangeProperties(DataTable? properties);

    /// <summary>Sets one property. All changes of one frame are sent in one request.</summary>
    bool ChangeProperty(object? key, object value);
}
