using System.Globalization;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Server.Contracts;
using Newtonsoft.Json;
using Vek.Cloud.Server;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Storage;

/// <summary>Keeps battle results in the backend, one copy under the user id of each player.</summary>
public sealed class RemoteBattleResultStorageComponent : IBattleResultStorageComponent
{
    private BaseContext _context = null!;
    private Action<BattleResult, int>? _onBattleResultReady;

    public void Init(BaseContext context) => _context = context;

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
    [
        CustomHandlerDispatcher.HandlerInfo.Create<BattleResultReadyHandlerAttribute, Action<BattleResult, int>>(
            handler => _onBattleResultReady += handler),
    ];

    public void SaveResult(BattleResult battleResult, List<int>? mask)
    {
        foreach (var opponent in battleResult.Opponents ?? [])
        {
            if (opponent.UserId < 1 || mask?.Contains(opponent.UserId) == false)
                continue;
            CumulativeStorage.Save(KeyOf(opponent.UserId), Write(battleResult, opponent.UserId));
            _onBattleResultReady?.Invoke(battleResult, opponent.UserId);
        }
    }

    public void SaveResult(BattleResult battleResult, int userId, Action<bool> callback)
    {
        CumulativeStorage.Save(KeyOf(userId), Write(battleResult, userId), isStored => _context.Schedule(callback, isStored));
        _onBattleResultReady?.Invoke(battleResult, userId);
    }

    public void DeleteResult(int userId) => CumulativeStorage.Delete(KeyOf(userId));

    public void LoadResult(int userId, Action<List<BattleResult>> callback) => Load(userId, [], null, callback);

    /// <summary>
    /// Parses a stored result for one of its players. A text that this release can't read gives null and stays stored: it may name a game
    /// mode, or a vehicle of this player, of a newer release.
    /// </summary>
    public static BattleResult? Parse(string text, int userId)
    {
        try
        {
            JsonConvert.DeserializeObject<StrictFields>(text, JsonSettings.StrictSettings); // throws on an unknown value
            var result = JsonConvert.DeserializeObject<BattleResult>(text, ResultOpponentConverter.CreateSettings(userId));
            result?.PassportHash = ResultKey.Of(text);
            return result;
        }
        catch (Exception exception)
        {
            Log.Info("error on cumulative parsing = " + text);
            Log.Error(exception);
            return null;
        }
    }

    /// <summary>Writes a player's copy of the result, without the scores and the records of the others.</summary>
    private static string Write(BattleResult result, int userId)
    {
        var copy = new BattleResult
        {
            PassportHash = result.PassportHash,
            VictoryTeamIndex = result.VictoryTeamIndex,
            MapIdentifier = result.MapIdentifier,
            GameMode = result.GameMode,
            GameModifier = result.GameModifier,
            Opponents = [.. (result.Opponents ?? []).Where(opponent => opponent.UserId == userId).Take(1)],
            OpponentsResult = [.. (result.OpponentsResult ?? []).Where(own => own.UserId == userId).Take(1)],
            MvpUserId = result.MvpUserId,
            EndTimestamp = result.EndTimestamp,
            StartTimestamp = result.StartTimestamp,
            BattleDuration = result.BattleDuration,
            IsTimerUp = result.IsTimerUp,
        };
        return JsonConvert.SerializeObject(copy, ResultOpponentConverter.CreateSettings(userId));
    }

    /// <summary>Adds the results that were stored after the one with the key, and calls back with all.</summary>
    private void Load(int userId, List<BattleResult> results, string? previousKey, Action<List<BattleResult>> callback) =>
        CumulativeStorage.Load(
            KeyOf(userId),
            texts =>
            {
                Log.Info($"cumulative storage for token = {userId}, response count = {texts.Count}");
                var readable = texts.Select(text => Parse(text, userId)).OfType<BattleResult>().ToList();
                results.AddRange(readable);
                if (readable.Count < texts.Count) // the others stay stored, and may have taken the space of those behind them
                    Load(userId, results, ResultKey.Of(texts[^1]), callback);
                else
                    _context.Schedule(callback, results);
            },
            previousKey);

    private static string KeyOf(int userId) => userId.ToString(CultureInfo.InvariantCulture);

    /// <summary>The field whose unknown value would be read as another mode, and rewarded as such.</summary>
    private sealed class StrictFields
    {
        [JsonProperty("game_mode")] public GameMode GameMode { get; set; }
    }
}
