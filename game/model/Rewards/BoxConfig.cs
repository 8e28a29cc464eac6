using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Grimtread.Model.Rewards;

/// <summary>The possible contents of one type of box, per league.</summary>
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

    /// <summary>Whether the first league's entries apply to all leagues.</summary>
    [JsonProperty("one_for_all_leagues")]
    public bool OneForAllLeagues { get; set; }

    /// <param name="league">The player's highest league, from 1. One without an entry is logged, and the nearest is used.</param>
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
