/*
 * Shows a league's number on a shield chosen by that number. Create builds the icon with the first
 * shield and no number, so UpdateIco has to be called before it shows a league.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>A league's shield with its number. Leagues beyond the last shield share that one.</summary>
public sealed class LeagueIco : Component
{
    /// <summary>
    /// Stands for the user's own league, which UpdateIco looks up when it is called.
    /// </summary>
    public const int CurrentLeague = -1;

    private static readonly string[] Shields = ["league-bronze", "league-silver", "league-gold"];

    public required Image Ico { get; init; }

    public required Text Number { get; init; }

    public static LeagueIco Create(Transform parent, float textSize)
    {
        var shield = UIKit.Icon(parent, Shields[0]);
        return shield.Object.Add(new LeagueIco { Ico = shield, Number = UIKit.Title(shield.Transform, "", textSize).Filling() });
    }

    public void UpdateIco(int league = CurrentLeague)
    {
        if (league == CurrentLeague)
            league = LobbyData.User.CurrentLeague.League;
        // Leagues count from 1: league 1 takes the first shield, and 3 or 7 the last. The number
        // below isn't clamped, so 7 still reads 7.
        Ico.Sprite = Sprite.Load(Shields[Math.Clamp(league, 1, Shields.Length) - 1]);
        Number.Value = league.ToString();
    }
}
