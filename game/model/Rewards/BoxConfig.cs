using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Rewards;

/// <summary>What boxes of one type may hold, for each league from the first on.</summary>
[Serializable]
[JsonType("box_config")]
public sealed class BoxConfig
{
    [DictionaryKey]
    public BoxType BoxType { get; set; }

    [JsonProperty("slots_by_leagues")]
    public List<BoxDrop.Slot[]> SlotsByLeagues { get; set; } = [];

    [JsonProperty("categories_by_leagues")]
    public List<BoxDrop.Category.Base[]> CategoriesByLeagues { get; set; } = [];

    /// <summary>The first entries serve every league.</summary>
    [JsonProperty("one_for_all_leagues")]
    public bool OneForAllLeagues { get; set; }

    /// <param name="league">The player's highest, from 1. One that has no entry is logged and gets the nearest.</param>
    public BoxDrop.Slot[] GetSlots(int league) => EntryOf(SlotsByLeagues, league, nameof(GetSlots));

    /// <inheritdoc cref="GetSlots"/>
    public BoxDrop.Category.Base[] GetCategories(int league) => EntryOf(CategoriesByLeagues, league, nameof(GetCategories));

    private T[] EntryOf<T>(List<T[]> byLeagues, int league, string asked)
    {
        if (byLeagues.Count == 0)
            return [];

        if (OneForAllLeagues)
            return byLeagues[0];

        var nearest = Math.Clamp(league, 1, byLeagues.Count);
        if (nearest != league)
            Log.Error("Invalid arg: " + asked + " league = " + league);

        return byLeagues[nearest - 1];
    }
}
