/*
 * Converts a battle's setup, its abilities and its modifiers between record objects and network
 * parameters. Writing Value on the outer parameter spreads the record over its fields, and reading
 * it builds a new record from them. Opponents, abilities and modifiers are nested parameters that
 * convert themselves in the same way. A new record property therefore needs a field, a line in the
 * getter and a line in the setter, or it is lost on the way.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="BattleConfiguration"/>.</summary>
public sealed class BattleConfigurationParam : RecordParam<BattleConfiguration>
{
    /// <summary>
    /// One byte here, while BattleOpponentParam carries the same enum in a short, so map ids must
    /// stay within 0 to 255 to survive this parameter.
    /// </summary>
    public readonly ByteParam MapIdentifier = new();
    public readonly ByteParam GameMode = new();
    public readonly ByteParam GameModifier = new();
    public readonly ByteParam TeamMode = new();
    public readonly BoolParam IsSinglePlay = new();
    public readonly ArrayParam<BattleOpponentParam> BattleOpponents = new(byte.MaxValue);
    public readonly ArrayParam<BattleAbilityParam> BattleAbilities = new(byte.MaxValue);
    public readonly BattleModifiersParam BattleModifiers = new();

    /// <summary>The record; an empty one with null lists if nothing was set.</summary>
    public override BattleConfiguration Value
    {
        // In each line, the left name is the record's property, the name in the cast is the enum
        // type, and the right name is this class's field. The casts don't check that the number is
        // a defined enum member.
        get => !IsInitialized ? new BattleConfiguration() : new BattleConfiguration
        {
            MapIdentifier = (MapConfig.Identifier)MapIdentifier.Value,
            GameMode = (GameMode)GameMode.Value,
            GameModifier = (GameModifier)GameModifier.Value,
            TeamMode = (TeamMode)TeamMode.Value,
            IsSinglePlay = IsSinglePlay.Value,
            BattleOpponents = BattleOpponents.Params.Values<BattleOpponent>(),
            BattleAbilities = BattleAbilities.Params.Values<BattleAbility>(),
            BattleModifiers = BattleModifiers.Value,
        };

        set
        {
            MapIdentifier.Value = (byte)value.MapIdentifier;
            GameMode.Value = (byte)value.GameMode;
            GameModifier.Value = (byte)value.GameModifier;
            TeamMode.Value = (byte)value.TeamMode;
            IsSinglePlay.Value = value.IsSinglePlay;
            BattleOpponents.SetValues(value.BattleOpponents);
            BattleAbilities.SetValues(value.BattleAbilities);
            // A record without modifiers is sent with neutral ones, because the nested setter
            // reads a member of its value and would throw on null. The receiver can't tell the two
            // cases apart.
            BattleModifiers.Value = value.BattleModifiers ?? new BattleModifiers();
        }
    }
}

/// <summary>Carries a <see cref="BattleAbility"/>.</summary>
public sealed class BattleAbilityParam : RecordParam<BattleAbility>
{
    public readonly ByteParam AbilityIdentifier = new();
    public readonly JsonParam<AmmoConfig> OrvaneAbilityAmmoConfig = new();
    public readonly JsonParam<AmmoConfig> OrvaneAbilitySpecialAmmoConfig = new();
    public readonly JsonParam<CharacterConfig> OrvaneAbilityCharacterConfig = new();

    /// <summary>The record; an empty one if nothing was set.</summary>
    public override BattleAbility Value
    {
        get => !IsInitialized ? new BattleAbility() : new BattleAbility
        {
            AbilityIdentifier = (AbilityConfig.Identifier)AbilityIdentifier.Value,
            OrvaneAbilityAmmoConfig = OrvaneAbilityAmmoConfig.Value,
            OrvaneAbilitySpecialAmmoConfig = OrvaneAbilitySpecialAmmoConfig.Value,
            OrvaneAbilityCharacterConfig = OrvaneAbilityCharacterConfig.Value,
        };

        set
        {
            // Only the low eight bits are kept, and a byte is read back as 0 to 255: an id of -1
            // would return as 255.
            AbilityIdentifier.Value = (byte)value.AbilityIdentifier;
            OrvaneAbilityAmmoConfig.Value = value.OrvaneAbilityAmmoConfig;
            OrvaneAbilitySpecialAmmoConfig.Value = value.OrvaneAbilitySpecialAmmoConfig;
            OrvaneAbilityCharacterConfig.Value = value.OrvaneAbilityCharacterConfig;
        }
    }
}

/// <summary>Carries the <see cref="BattleModifiers"/>.</summary>
public sealed class BattleModifiersParam : RecordParam<BattleModifiers>
{
    public readonly FloatParam RadarHealthModifier = new();

    /// <summary>The modifiers; neutral ones if nothing was set.</summary>
    public override BattleModifiers Value
    {
        get => !IsInitialized ? new BattleModifiers() : new BattleModifiers { RadarHealthModifier = RadarHealthModifier.Value };
        // Needs a non-null value; BattleConfigurationParam replaces null before it assigns.
        set => RadarHealthModifier.Value = value.RadarHealthModifier;
    }
}
