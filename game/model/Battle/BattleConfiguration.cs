using Grimtread.Model.Abilities;
using Grimtread.Model.Maps;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>Everything that a battle room needs to know to begin: kept by the lobby under the token of the room's passport.</summary>
[Serializable]
[JsonType("battle_configuration")]
public sealed class BattleConfiguration
{
    public MapConfig.Identifier MapIdentifier { get; set; }

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    public TeamMode TeamMode { get; set; }

    /// <summary>One player and bots.</summary>
    public bool IsSinglePlay { get; set; }

    public List<BattleOpponent>? BattleOpponents { get; set; }

    public List<BattleAbility>? BattleAbilities { get; set; }

    public BattleModifiers? BattleModifiers { get; set; }
}

/// <summary>An ability that somebody brings into the battle, with what it puts into the battle world.</summary>
[Serializable]
[JsonType("battle_ability")]
public sealed class BattleAbility
{
    public AbilityConfig.Identifier AbilityIdentifier { get; set; }

    public AmmoConfig? OrvaneAbilityAmmoConfig { get; set; }

    /// <summary>What its shots leave behind.</summary>
    public AmmoConfig? OrvaneAbilitySpecialAmmoConfig { get; set; }

    public CharacterConfig? OrvaneAbilityCharacterConfig { get; set; }
}

[Serializable]
[JsonType("battle_modifiers")]
public sealed class BattleModifiers
{
    public float RadarHealthModifier { get; set; } = 1;
}
