using Vek.Cloud.Rooms;
using Vek.Cloud.Unplaced;
using Vek.Core.Collections;

namespace Vek.Cloud.Client;

/// <summary>A read-only snapshot of a room. What the server did not report is null or empty.</summary>
public interface IRoomReflection
{
    string Hash { get; }

    string RoomName { get; }

    long CreatedTimestamp { get; }

    IPlayerReflection? MasterPlayer { get; }

    IReadOnlyList<IPlayerReflection> Players { get; }

    IRoomConfig? RoomConfig { get; }

    IDataTable? Filter { get; }

    IDataTable? Properties { get; }
}
