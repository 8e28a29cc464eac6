using Grimtread.Model.Accounts;
using Vek.Cloud.Client.Players;
using Vek.Core.Registry;

namespace Grimtread.Client.Social.Presence;

/// <summary>Fetches players' public statistics from the lobby server and caches them by user id.</summary>
public sealed class PlayersInfoManager : BaseManager<PlayersInfoManager>
{
    private readonly Dictionary<int, PlayerInfo> _cache = [];

    /// <param name="callback">Receives null when the request fails.</param>
    /// <param name="fromCache">True to take a cached entry, at once, when there is one.</param>
    public void GetPlayerInfo(int userId, Action<PlayerInfo?> callback, bool fromCache)
    {
        if (fromCache && _cache.TryGetValue(userId, out var cached))
            callback(cached);
        else
            new GetPlayerInfoTask(userId).Launch(task => callback(_cache[userId] = task.Info!), _ => callback(null));
    }

    public void GetHeroInfo(Action<PlayerInfo?> callback) => GetPlayerInfo(Hero.Instance.UserId, callback, fromCache: false);

    public void RequestAndCacheHeroInfo() => GetHeroInfo(_ => { });
}
