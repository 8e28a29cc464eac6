using System.Collections.Concurrent;

namespace Grimtread.Server.Players.Saves;

/// <summary>
/// The users whose profile this lobby server holds, from the login until the last save is answered. A new login of such a user would load a
/// document that is about to be replaced. Thread-safe.
/// </summary>
public sealed class OpenProfiles
{
    private readonly ConcurrentDictionary<int, bool> _users = [];

    public bool TryOpen(int userId) => _users.TryAdd(userId, true);

    public void Close(int userId) => _users.TryRemove(userId, out _);
}
