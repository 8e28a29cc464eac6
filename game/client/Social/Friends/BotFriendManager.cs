/*
 * Keeps the bot friends in the local storage model, so every method works on the list found there
 * instead of a copy. Reading the friends first drops expired bots and then builds new Friend
 * objects. Adding a bot replaces an entry with the same id.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Vek.Core.Time;

namespace Grimtread.Client.Social.Friends;

/// <summary>The bots that the player has invited as friends. They live on this device only and expire after a random time.</summary>
public sealed class BotFriendManager
{
    public event Action? OnFriendListChanged;

    public List<Friend> Friends
    {
        get
        {
            Clear(0);
            return Bots.ConvertAll(bot => bot.ToFriend());
        }
    }

    private static List<PlayerLocalPredicate> Bots => LocalStorage.Model.BotFriends;

    public void AddFriend(int userId, string name, int league, int trophies, Action<bool>? callback)
    {
        // Runs before the entry exists, so a callback that reads the friends doesn't find the new
        // bot yet.
        callback?.Invoke(true);
        var lifetime = Random.Instance.Range(GameConfigStorage.ConfigModel.Social.BotsInFriendsTimestamp ?? default);
        Clear(userId);
        Bots.Add(new PlayerLocalPredicate
        {
            UserId = userId,
            UserName = name,
            LastTrophies = trophies,
            LastLeague = league,
            Timestamp = TimeInfo.GlobalTimestamp + lifetime,
        });
        LocalStorage.Save();
        OnFriendListChanged?.Invoke();
    }

    public void RemoveFriend(int userId) => Clear(userId);

    /// <summary>Removes this bot and all expired ones.</summary>
    public void Clear(int userId)
    {
        var now = TimeInfo.GlobalTimestamp;
        // RemoveAll runs once, in the initializer, and the loop then raises one event per removed
        // bot: three removed bots give three events, none gives none.
        for (var removed = Bots.RemoveAll(bot => bot.UserId == userId || bot.Timestamp <= now); removed > 0; removed--)
            OnFriendListChanged?.Invoke();
    }
}
