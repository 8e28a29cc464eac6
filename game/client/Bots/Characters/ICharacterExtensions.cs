using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Characters;

public static class ICharacterExtensions
{
    /// <summary>Whether the character is the local player's vehicle with a health ratio at or below the given one.</summary>
    public static bool IsWeakenedHero(this ICharacter character, float healthRatio) =>
        character is { IsHeroOwner: true, Type: ViewType.Vehicle } && character.HealthRatio <= healthRatio;
}
