using Grimtread.Model.Championships;
using Grimtread.Model.Rules;
using Grimtread.Server.Players.Inventories;
using System.Text;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Server.Unplaced;

/// <summary>
/// Advances a championship's bots toward their final scores. They gain faster while the player leads, so that the ranking looks contested.
/// </summary>
public sealed class ChampionshipProgress
{
    private const float MillisecondsPerHour = 3_600_000;
    private const int TopPlaces = 2;
    private const float UpperBand = 0.7f;
    private const int MaxRounds = 49;

    private readonly ChampionshipModel _championship;
    private readonly GameConfigModel.ChampionshipModel _config = GameConfigStorage.ConfigModel.Championship;
    private readonly Participant _hero;
    private readonly long _until;
    private readonly float _hours;
    private readonly int _maxIncrement;
    private readonly StringBuilder _report = new();
    private int _pointsToAdd;

    public ChampionshipProgress(ChampionshipModel championship)
    {
        _championship = championship;
        _hero = championship.Participants.FindLast(participant => !participant.IsBot) ?? new Participant();
        _until = Math.Min(TimeInfo.GlobalTimestamp, championship.FinishTimestamp);

        var elapsed = _until - championship.LastUpdateTimestamp;
        if (elapsed > _config.TotalDuration)
            Log.Error("championship :: smth wrong with delta time ");
        _hours = Math.Min(elapsed, _config.TotalDuration) / MillisecondsPerHour;
        _maxIncrement = (int)(_hours * _config.MaxScoreGainPerHour);

        var timeSpent = Math.Min(1, (float)(TimeInfo.GlobalTimestamp - championship.StartTimestamp) / _config.TotalDuration);
        var dueScore = Bots.Sum(bot => bot.FinalScore) * GetGainScoreRatio(timeSpent) * timeSpent;
        _pointsToAdd = (int)(dueScore - Bots.Sum(bot => bot.CurrentScore));
    }

    private IEnumerable<Participant> Bots => _championship.Participants.Where(participant => participant.IsBot);

    private bool IsHeroTop => _hero.Place is >= 1 and <= TopPlaces;

    /// <summary>Changes nothing while too little time has passed for one step.</summary>
    public void Advance()
    {
        var figures = $"user id = {_hero.UserId} delta time in hours = {_hours} max points increment = {_maxIncrement} "
            + $"min points increment = {_config.MinScoreStep} \n";
        if (_maxIncrement < _config.MinScoreStep)
        {
            Log.Info("championship :: cannot add points " + figures);
            return;
        }

        Log.Info("championship :: " + figures);
        _championship.LastUpdateTimestamp = _until;
        _report.Append($"championship :: user id = {_hero.UserId} hero {(IsHeroTop ? "top" : "center")} \n points left = {_pointsToAdd}\n");
        if (IsHeroTop && Bots.Where(bot => bot.FinalScore >= _hero.CurrentScore).MaxBy(bot => bot.CurrentScore) is { } rival)
            AddPoints(rival);
        for (var round = 0; round < MaxRounds && _pointsToAdd >= _config.MinScoreStep; round++)
            AddPoints(_championship.Participants.Random());

        Log.Info(_report.ToString());
        _championship.MakeChangeParticipants();
    }

    private float GetGainScoreRatio(float timeSpent)
    {
        if (IsHeroTop)
            return 1 + _config.FinalScoreDeviation;
        var isInUpperBand = _hero.Place <= (int)(UpperBand * _championship.Participants.Count);
        return isInUpperBand ? _config.UnderdogModifiers.GetValue(timeSpent) * (1 - _config.FinalScoreDeviation) : 1;
    }

    /// <summary>Adds points to a bot, up to its final score. The player gains nothing here.</summary>
    private void AddPoints(Participant participant)
    {
        var remaining = participant.IsBot ? Math.Max(0, participant.FinalScore - participant.CurrentScore) : 0;
        var increment = Math.Min(Math.Clamp(_pointsToAdd, _config.MinScoreStep, _maxIncrement), remaining);
        participant.CurrentScore += increment;
        _pointsToAdd -= increment;
        _report.Append($" add points {increment} to {participant.Name} points left = {_pointsToAdd}\n");
    }
}
