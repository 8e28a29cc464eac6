using Grimtread.Model.Battle;
using Grimtread.Server.Backend.Database;
using Newtonsoft.Json;
using Vek.Core.Time;

namespace Grimtread.Server.Backend.Documents;

/// <summary>
/// Tracks each user's stored configurations of solo battles, so that one who searches for battles without playing them can't fill the
/// database.
/// </summary>
internal sealed class SoloConfigurations
{
    /// <summary>
    /// The battle that the user plays is among the latest, and so are those whose results the client still keeps because no server could
    /// take them.
    /// </summary>
    private const int MaxPerUser = 8;

    private readonly Dictionary<int, UserTokens> _users = [];

    /// <summary>Adds a stored document, and returns the token of the one that it replaces, if any.</summary>
    public string? Add(string token, string document)
    {
        if (FindSoloPlayer(document) is not { } userId)
            return null;

        if (!_users.TryGetValue(userId, out var user))
            _users.Add(userId, user = new UserTokens());
        user.LastAdded = TimeInfo.LocalTimestamp;
        user.Tokens.Enqueue(token);
        return user.Tokens.Count > MaxPerUser ? user.Tokens.Dequeue() : null;
    }

    /// <summary>Clears the users whose documents have all expired.</summary>
    public void RemoveExpired()
    {
        foreach (var (userId, user) in _users)
        {
            if (TimeInfo.LocalTimestamp - user.LastAdded > BackendStore.SoloPassportLifetime)
                _users.Remove(userId);
        }
    }

    /// <summary>Returns the only human player of a battle configuration; null for other battles and documents.</summary>
    private static int? FindSoloPlayer(string document)
    {
        try
        {
            var players = JsonConvert.DeserializeObject<Header>(document)?.BattleOpponents?.FindAll(opponent => opponent.UserId > 0);
            return players is [var player] ? player.UserId : null;
        }
        catch (JsonException)
        {
            return null; // documents can be any text
        }
    }

    private sealed class UserTokens
    {
        public Queue<string> Tokens { get; } = [];

        public long LastAdded { get; set; }
    }

    /// <summary>The part of a <see cref="BattleConfiguration"/> that names the players.</summary>
    private sealed record Header([property: JsonProperty(nameof(BattleConfiguration.BattleOpponents))] List<Seat>? BattleOpponents);

    private sealed record Seat([property: JsonProperty("custom_player_identifier")] int UserId);
}
