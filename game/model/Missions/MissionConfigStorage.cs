using Vek.Core.Configuration;
using DifficultyType = Grimtread.Model.Missions.MissionConfig.ObjectiveDescription.DifficultyType;

namespace Grimtread.Model.Missions;

/// <summary>All missions, and which of them can be given in each league.</summary>
public sealed class MissionConfigStorage : SyncDictionaryConfigStorage<int, MissionConfig>
{
    // Replaced as a whole, so that readers of the old groups are unaffected.
    private Dictionary<int, List<SameDifficultyMissions>> _missionsByLeague = [];

    /// <summary>Returns a league's missions of one difficulty; empty if it has none.</summary>
    public SameDifficultyMissions GetMissionsByDifficulty(int league, DifficultyType difficulty) =>
        _missionsByLeague.GetValueOrDefault(league)?.Find(group => group.Difficulty == difficulty)
            ?? new SameDifficultyMissions(difficulty);

    protected override void OnConfigsInited(CollectionModel<int, MissionConfig> configCollection)
    {
        base.OnConfigsInited(configCollection);

        var byLeague = new Dictionary<int, List<SameDifficultyMissions>>();
        ForEachConfig(mission =>
        {
            for (var i = 0; mission.Objective?.GetArg(i) is { } arg; i++)
            {
                if (!byLeague.TryGetValue(arg.League, out var groups))
                {
                    groups = [.. Enum.GetValues<DifficultyType>().Select(difficulty => new SameDifficultyMissions(difficulty))];
                    byLeague.Add(arg.League, groups);
                }

                groups.Find(group => group.Difficulty == arg.Difficulty)?.Missions.Add(new MissionData(mission, i));
            }
        });
        _missionsByLeague = byLeague;
    }

    public sealed class SameDifficultyMissions(DifficultyType difficulty)
    {
        public DifficultyType Difficulty { get; } = difficulty;

        public List<MissionData> Missions { get; } = [];
    }

    /// <param name="ConfigParamIndex">Index of the mission's parameter set for this league and difficulty.</param>
    public sealed record MissionData(MissionConfig MissionConfig, int ConfigParamIndex);
}
