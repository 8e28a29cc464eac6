using Vek.Core.Logging;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>The open matchmaking groups of one host. Use it on the host's fiber only.</summary>
public sealed class MatchMakingGroupStorage(Func<IMatchMakingGroupHandler> handlerCreator)
{
    /// <summary>Milliseconds between two calls of <see cref="Update"/>, while there are groups.</summary>
    public const long UpdatePeriod = 100;

    private readonly List<MatchMakingGroup> _groups = [];

    public event Action? OnGroupAdded;

    /// <summary>Adds the player to the first group that fits, or opens a new one.</summary>
    public void ProcessJoin(MatchMakingQuery query)
    {
        if (query.MatchMakingData.IsSinglePlay || !_groups.Exists(group => group.TryJoin(query)))
            Add(new MatchMakingGroup(handlerCreator(), query));
    }

    /// <summary>Opens one group for a whole party.</summary>
    public void CreateGroup(IReadOnlyList<MatchMakingQuery> queries)
    {
        if (MatchMakingGroup.CreateForParty(handlerCreator(), queries) is { } group)
            Add(group);
    }

    public void ProcessLeave(long token) => _ = _groups.Exists(group => group.RemoveToken(token));

    /// <summary>Updates every group, and removes those that are empty or ready. Returns whether any is left.</summary>
    public bool Update()
    {
        foreach (var group in _groups)
        {
            try
            {
                group.Update();
            }
            catch (Exception exception)
            {
                Log.Error($"matchmaking :: update of group id = {group.Identifier} failed: {exception}");
            }
        }

        foreach (var group in _groups.FindAll(group => group.IsEmpty || group.IsReady))
        {
            Log.Info($"matchmaking :: group id = {group.Identifier} removed and destroyed, empty = {group.IsEmpty}, "
                + $"ready = {group.IsReady}, full = {group.IsFull}");
            _groups.Remove(group);
        }

        return _groups.Count > 0;
    }

    private void Add(MatchMakingGroup group)
    {
        _groups.Add(group);
        OnGroupAdded?.Invoke();
    }
}
