/*
 * Reduces a user's missions to one for each LocalIndex, sorts them by descending Difficulty value
 * and hands them to the cards by position. Cards without a mission are deactivated.
 */
using Grimtread.Client.Lobby.Missions;
using Grimtread.Model.Missions;
using Vek.Core.Logging;

namespace Grimtread.Client.Unplaced.Missions;

public static class MissionsHelper
{
    /// <summary>Shows one mission for each slot, the easiest first, and hides the cards that are left over.</summary>
    public static void UpdateMissionsVisual(IReadOnlyList<MissionCardBase> cards, IEnumerable<Mission> userMissions)
    {
        // Within a group a completed mission wins, otherwise the first in source order. Missions
        // with LocalIndex 0, 0 and 1 leave two entries.
        var missions = userMissions
            .GroupBy(mission => mission.LocalIndex, (_, slot) => slot.FirstOrDefault(mission => mission.IsCompleted) ?? slot.First())
            .OrderByDescending(mission => mission.Difficulty)
            .ToList();
        // The loop below runs over the cards, so missions beyond the last card are logged here but
        // not shown.
        if (missions.Count > cards.Count)
            Log.Error("Need to spawn more mission cards");

        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Object.SetActive(i < missions.Count);
            if (i >= missions.Count)
                continue;

            Log.Info($"Config:{missions[i].MissionConfigId}");
            cards[i].SetMission(missions[i]);
        }
    }
}
