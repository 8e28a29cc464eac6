using Grimtread.Model.Abilities;
using Vek.Core.Logging;

namespace Grimtread.Model.Battle;

/// <summary>
/// Encodes the owner and kind of a simulation config in its id: user id * 1000 + kind. Bots have negative user ids, and all their config
/// ids are negative.
/// </summary>
public static partial class OrvaneConfigurator
{
    public const int Size = 1000;
    public const int BaseCharacterOffset = 100;
    public const int SecondaryCharacterOffset = 200;
    public const int BaseAmmoOffset = 300;
    public const int SecondaryAmmoOffset = 400;
    public const int SpecialCharacterOffset = 500;
    public const int SpecialAmmoOffset = 600;
    public const int TutorialVehicle = -900;

    /// <summary>
    /// The largest user id that fits in a config id; its negative is the limit for bots. Code that assigns ids must stay within it.
    /// </summary>
    public const int MaxUserId = 2_147_482;

    private const int TutorialVehiclesCount = 30;
    private const int Radar = -999;
    private const int ChestPoint = -996;
    private const int ChestBooster = -995;

    public static int ResourceCollectableConfigId => 1;

    public static int HealthCollectableConfigId => 2;

    public static int BoosterCollectableConfigId => 3;

    public static int PointsCollectableConfigId => 4;

    /// <summary>Returns the config id of a user's vehicle.</summary>
    public static int GetBaseCharacterConfigId(int identifier) => Id(identifier, BaseCharacterOffset);

    /// <summary>Returns the config id of the turret or tracked mine that a user's ability spawns.</summary>
    public static int GetSecondaryCharacterConfigId(int identifier, AbilityConfig.Identifier abilityId) =>
        Id(identifier, SecondaryCharacterOffset + (byte)abilityId);

    /// <summary>Returns the config id of a user's main gun ammunition.</summary>
    public static int GetBaseAmmoConfigId(int identifier) => Id(identifier, BaseAmmoOffset);

    /// <summary>Returns the config id of a user's ability ammunition.</summary>
    public static int GetSecondaryAmmoConfigId(int identifier, AbilityConfig.Identifier abilityId) =>
        Id(identifier, SecondaryAmmoOffset + (byte)abilityId);

    public static int GetSpecialCharacterConfigId(int identifier) => Id(identifier, SpecialCharacterOffset);

    /// <summary>Returns the config id of the secondary ammunition that an ability's shot leaves behind.</summary>
    public static int GetSpecialAmmoConfigId(int identifier, AbilityConfig.Identifier abilityId) =>
        Id(identifier, SpecialAmmoOffset + (byte)abilityId);

    public static int CharacterRadarConfigId() => GetSpecialCharacterConfigId(Radar);

    public static int ChestPointConfigId() => GetSpecialCharacterConfigId(ChestPoint);

    public static int ChestBoosterConfigId() => GetSpecialCharacterConfigId(ChestBooster);

    /// <param name="n">From 0 to 29.</param>
    public static int CharacterTutorialVehicleConfigId(int n) => GetSpecialCharacterConfigId(TutorialVehicle - n);

    public static bool IsBaseCharacterConfigId(int configId) => Kind(configId) == BaseCharacterOffset;

    public static bool IsSecondaryCharacterConfigId(int configId) => Kind(configId) is > BaseCharacterOffset and < BaseAmmoOffset;

    public static bool IsBaseAmmoConfigId(int configId) => Kind(configId) == BaseAmmoOffset;

    public static bool IsSecondaryAmmoConfigId(int configId) => Kind(configId) is > BaseAmmoOffset and < SpecialCharacterOffset;

    public static bool IsSpecialCharacterConfigId(int configId) => Kind(configId) == SpecialCharacterOffset;

    public static bool IsSpecialAmmoConfigId(int configId) => Kind(configId) is > SpecialCharacterOffset and < 700;

    public static bool IsCharacterTutorialVehicleConfigId(int configId) =>
        IsSpecialCharacterConfigId(configId) && TutorialVehicle - configId / Size is >= 0 and < TutorialVehiclesCount;

    private static int Id(int user, int kind)
    {
        if (user is > MaxUserId or < -MaxUserId)
            Log.Error($"user id {user} is beyond {MaxUserId}: its config ids will collide with another user's");

        return user * Size + (user < 0 ? -kind : kind);
    }

    private static int Kind(int configId) => Math.Abs(configId % Size);
}
