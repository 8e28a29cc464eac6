using Grimtread.Model.Abilities;
using Grimtread.Model.Maps;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>Everything that a battle room needs to start. The lobby stores it under the token of the room's passport.</summary>
[Serializable]
[JsonType("battle_configuration")]
public sealed class BattleConfiguration
{
    public MapConfig.Identifier MapIdentifier { get; set; }

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    public TeamMode TeamMode { get; set; }

    /// <summary>Whether the battle has one player and otherwise only bots.</summary>
    public bool IsSinglePlay { get; set; }

    public List<BattleOpponent>? BattleOpponents { get; set; }

    public List<BattleAbility>? BattleAbilities { get; set; }

    public BattleModifiers? BattleModifiers { get; set; }
}

/// <summary>A participant's ability, with the configs of what it spawns in the battle world.</summary>
[Serializable]
[JsonType("battle_ability")]
public sealed class BattleAbility
{
    public AbilityConfig.Identifier AbilityIdentifier { get; set; }

    public AmmoConfig? OrvaneAbilityAmmoConfig { get; set; }

    /// <summary>Config of the secondary ammunition that its shots leave behind, such as smoke or fragments, or null.</summary>
    public AmmoConfig? OrvaneAbilitySpecialAmmoConfig { get; set; }

    public CharacterConfig? OrvaneAbilityCharacterConfig { get; set; }
}

[Serializable]
[JsonType("battle_modifiers")]
public sealed class BattleModifiers
{
    public float RadarHealthModifier { get; set; } = 1;
}
