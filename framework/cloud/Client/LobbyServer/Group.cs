/*
 * Holds a group's name, config, filter, properties and players as the server last reported them.
 * The constructor fills them through UpdateInfo without callbacks, because the observer announces
 * the new group itself. Later joins and leaves go through AddPlayer and RemovePlayer, which change
 * the list first and then raise the callback. The players are the shared objects of PlayerStorage,
 * so a change to a player shows here as well.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Messages;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;

namespace Vek.Cloud.Client.LobbyServer;

/// <summary>The client's copy of the hero's group, kept current by <see cref="LobbyServerObserver"/>.</summary>
internal sealed class Group : IGroup
{
    private readonly List<IPlayer> _players = [];
    private DataTable _filter = [];
    private DataTable _properties = [];
    private int _id;

    public Group(GroupParam info) => UpdateInfo(info, fireEvent: false);

    public string GroupName { get; private set; } = string.Empty;

    public long CreatedTimestamp { get; private set; }

    public bool Destroyed { get; set; }

    public IReadOnlyList<IPlayer> Players => _players;

    public IGroupConfig GroupConfig { get; private set; } = Rooms.GroupConfig.Default();

    public IDataTable Filter => _filter.Clone();

    public IDataTable Properties => _properties.Clone();

    /// <summary>Applies the fields that the record carries.</summary>
    public void UpdateInfo(GroupParam info, bool fireEvent)
    {
        // Stays null when fireEvent is false, which turns the calls below into no-ops. When it is
        // true, each callback runs right after its own field is set, so a handler for the name
        // still sees the old config, filter, properties and players.
        var callbacks = fireEvent ? CallbackManager.Instance : null;
        CreatedTimestamp = info.CreatedTimestamp.ValueOr(CreatedTimestamp);
        _id = info.Id.ValueOr(_id);

        if (info.GroupName.IsInitialized)
        {
            GroupName = info.GroupName.Value;
            callbacks?.OnGroupNameChanged();
        }

        if (info.GroupConfig.IsInitialized)
        {
            GroupConfig = info.GroupConfig.Value;
            callbacks?.OnGroupConfigChanged();
        }

        if (info.Filter.IsInitialized)
        {
            _filter = info.Filter.Value.Clone();
            callbacks?.OnGroupFilterChanged();
        }

        if (info.Properties.IsInitialized)
        {
            _properties = info.Properties.Value.Clone();
            callbacks?.OnGroupPropertiesChanged();
        }

        // A record without players leaves the list as it is, so a partial update doesn't empty the
        // group. Otherwise the list is rebuilt in record order, without join or leave callbacks.
        PlayerStorage.Instance.FillPlayers(_players, info.Players.Params);
    }

    public void AddPlayer(IPlayer player)
    {
        _players.Add(player);
        CallbackManager.Instance.OnPlayerJoinedGroup(player);
    }

    public void RemovePlayer(IPlayer player)
    {
        _players.Remove(player);
        CallbackManager.Instance.OnPlayerLeftGroup(player);
    }

    public override string ToString() =>
        $"group = {{ group id = {_id}, name = {GroupName}, players = {_players.Count} }}"
        + $"\nconfig = {GroupConfig}\nfilter = {_filter}\nproperties = {_properties}";
}
