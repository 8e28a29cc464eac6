using Vek.Simulation.Client;

namespace Grimtread.Client.Hud.Overheads;

internal static class DamageEventExtensions
{
    /// <summary>Whether the damage came from the hero's vehicle or from one of its turrets or mines.</summary>
    public static bool IsDealtByHero(this CharacterDamageEvent damage) =>
        damage.DamagerCharacter is { } damager && damager.OwnerId == OwnerManager.Instance.GetHeroOwner()?.OwnerId;
}
