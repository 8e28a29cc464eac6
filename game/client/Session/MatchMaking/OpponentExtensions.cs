using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.MatchMaking;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Players;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Lookups of the current battle's participants. A missing owner or record gives null, false or team 0.</summary>
public static class OpponentExtensions
{
    public static bool IsMe(this BattleOpponent opponent) => opponent.UserId == Hero.Instance.UserId;

    public static bool IsMe(this PendingOpponent opponent) => opponent.UserId == Hero.Instance.UserId;

    public static BattleOpponent? GetOpponent(this IPlayer player) => BattleConfigurationStorage.Instance.GetOpponent(player.UserId);

    public static byte GetTeamIndex(this IPlayer player) => player.GetOpponent()?.TeamIndex ?? 0;

    /// <summary>The record of the participant who owns the character.</summary>
    public static BattleOpponent? GetOpponent(this Character? character) =>
        character != null && OwnerManager.Instance.GetOwner(character.OwnerId) is { } owner
            ? BattleConfigurationStorage.Instance.GetOpponent(owner.GetUserId())
            : null;

    /// <summary>True for the player's own vehicle, but not for its turrets and mines.</summary>
    public static bool IsHeroVehicle(this Character? character) =>
        character is { CharacterType: CharacterType.Vehicle } && character.OwnerId == OwnerManager.Instance.GetHeroOwner()?.OwnerId;

    public static bool IsNpc(this Character? character) => character.GetOpponent()?.IsNpc == true;

    public static bool IsBot(this Character? character) => character.GetOpponent()?.IsBot == true;
}
