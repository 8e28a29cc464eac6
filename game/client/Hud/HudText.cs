using System.Globalization;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle.Owners;
using Vek.Core.Localization;
using Vek.Core.Time;
using Vek.Simulation.Client;
using Vek.Simulation.Owners;

namespace Grimtread.Client.Hud;

/// <summary>Formats the numbers and names that the HUD shows.</summary>
internal static class HudText
{
    private const int MaxNameLength = 12;

    public static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    public static string TwoDigits(long value) => value.ToString("00", CultureInfo.InvariantCulture);

    /// <summary>Formats health or damage; the wave modes, where both grow without limit, use the short form ("120K").</summary>
    public static string Amount(int value, GameMode mode) => mode.IsWaveMode() ? value.ConvertNumber() : Number(value);

    /// <summary>Cuts a player's name to twelve characters without splitting a surrogate pair or a combining sequence.</summary>
    public static string PlayerName(string name)
    {
        var characters = new StringInfo(name);
        return characters.LengthInTextElements > MaxNameLength ? characters.SubstringByTextElements(0, MaxNameLength) : name;
    }

    /// <summary>Returns the line that names who destroyed the hero; without a name for the hero's own weapons.</summary>
    public static string DestroyedBy(Owner? killer)
    {
        var name = killer == null || OwnerManager.Instance.IsHeroOwner(killer) ? null : killer.GetOpponent()?.PlayerName;
        return Localization.Get(string.IsNullOrEmpty(name) ? "[ui_battle_destroyed]" : "[ui_battle_destroyed_by]", name);
    }

    /// <summary>Returns the score as a whole percentage of the winning score, at most 100.</summary>
    public static int Percent(int score, int scoreForWin) =>
        scoreForWin > 0 ? (int)Math.Min(score * 100L / scoreForWin, 100) : score > 0 ? 100 : 0;

    /// <summary>Returns the seconds until a global timestamp, rounded up, or 0 once it has passed.</summary>
    public static int SecondsUntil(long timestamp) => (int)((Math.Max(0, timestamp - TimeInfo.GlobalTimestamp) + 999) / 1000);
}
