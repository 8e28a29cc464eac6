/*
 * Copies a RoomParam into get-only properties during construction and doesn't keep the param
 * itself. Optional parts that were not initialized become null, so callers must check them.
 */
using Vek.Cloud.Client;
using Vek.Cloud.Messages;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;

namespace Vek.Cloud.Unplaced;

/// <inheritdoc cref="IRoomReflection"/>
public sealed class RoomReflection(RoomParam info) : IRoomReflection
{
    public string Hash { get; } = info.Hash.ValueOrDefault;

    public string RoomName { get; } = info.RoomName.ValueOrDefault;

    public long CreatedTimestamp { get; } = info.CreatedTimestamp.ValueOrDefault;

    public IPlayerReflection? MasterPlayer { get; } = info.MasterPlayer.IsInitialized ? new PlayerReflection(info.MasterPlayer) : null;

    public IReadOnlyList<IPlayerReflection> Players { get; } = info.Players.Params.ConvertAll(player => new PlayerReflection(player));

    /// <summary>
    /// Handed over as is, without the cloning that the tables below get.
    /// </summary>
    public IRoomConfig? RoomConfig { get; } = info.RoomConfig.IsInitialized ? info.RoomConfig.Value : null;

    /// <summary>
    /// Cloning separates nested tables from the message too, but arrays inside stay shared.
    /// </summary>
    public IDataTable? Filter { get; } = info.Filter.IsInitialized ? info.Filter.Value.Clone() : null;

    public IDataTable? Properties { get; } = info.Properties.IsInitialized ? info.Properties.Value.Clone() : null;
}
