using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Vek.Core.Logging;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>The values that matchmaking derives from a player's battle record.</summary>
public sealed class MatchMakingData
{
    /// <summary>Derives the values, and writes <see cref="IsEasyMode"/> back into the record.</summary>
    public MatchMakingData(BattleOpponent opponent)
    {
        IsSinglePlay = opponent.IsForceSingle || opponent.GameMode.IsSinglePlayOnly();
        VehicleLevel = opponent.VehicleLevel;
        IsEasyMode = opponent.IsEasyMode = opponent.TotalBattlesPlayed < PlayConfigStorage.PlayConfig.Bots.EasyModeGamesCount;
        Log.Info($"matchmaking data :: created for user id = {opponent.UserId}; lose = {opponent.LoseStreak}; win = {opponent.WinStreak}; "
            + $"level = {VehicleLevel}; single = {IsSinglePlay}; easyMode = {IsEasyMode}; roll = {Random.Instance.Range(0f, 1f)}");
    }

    public bool IsSinglePlay { get; }

    public int VehicleLevel { get; }

    public bool IsEasyMode { get; }
}
