using Vek.Cloud.Rooms;
using Vek.Core.Collections;

namespace Vek.Cloud.Client;

/// <summary>The lobby server group that the hero is in.</summary>
public interface IGroup
{
    string GroupName { get; }

    /// <summary>The creation time on the server's clock, in milliseconds.</summary>
    long CreatedTimestamp { get; }

    IReadOnlyList<IPlayer> Players { get; }

    IGroupConfig GroupConfig { get; }

    /// <summary>A copy of the group's filter.</summary>
    IDataTable Filter { get; }

    /// <summary>A copy of the group's properties.</summary>
    IDataTable Properties { get; }
}
