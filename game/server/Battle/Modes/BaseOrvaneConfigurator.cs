using Grimtread.Model.Battle;
using Grimtread.Model.Play;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Grimtread.Server.Battle.Modes;

/// <summary>Base of the modes' world configurators. It adds nothing itself, and provides their building blocks.</summary>
public class BaseOrvaneConfigurator : IGameModeOrvaneConfigurator
{
    public virtual void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers)
    {
    }

    public virtual void ConfigurateAmmo(List<AmmoConfig> configs)
    {
    }

    public virtual void ConfigurateCollectables(List<CollectableConfig> configs)
    {
    }

    public virtual void ConfigurateEntities(List<BaseEntityConfig> configs)
    {
    }

    /// <summary>Creates the config of a character that neither moves nor collects.</summary>
    protected static CharacterConfig CreateStructure(int configId, Vector2 size, int health) =>
        new() { ConfigId = configId, Speed = 0, Size = size, MaxHealth = health, CanPickupCollectables = false };

    protected static CharacterConfig[] CreateChests(Vector2 size, int health) =>
    [
        CreateStructure(OrvaneConfigurator.ChestBoosterConfigId(), size, health),
        CreateStructure(OrvaneConfigurator.ChestPointConfigId(), size, health),
    ];

    protected static CollectableConfig CreateCollectable(int configId, bool autoCollect) => new()
    {
        ConfigId = configId,
        Radius = PlayConfigStorage.PlayConfig.CollecatableSize,
        PickupTime = PlayConfigStorage.PlayConfig.CollecatablePickupTime,
        AutoCollect = autoCollect,
    };

    /// <summary>Creates the configs of the health, booster and points collectables.</summary>
    /// <param name="autoCollectSupplies">Applies to health and booster; points are always collected automatically.</param>
    protected static CollectableConfig[] CreatePowerUps(bool autoCollectSupplies) =>
    [
        CreateCollectable(OrvaneConfigurator.HealthCollectableConfigId, autoCollectSupplies),
        CreateCollectable(OrvaneConfigurator.BoosterCollectableConfigId, autoCollectSupplies),
        CreateCollectable(OrvaneConfigurator.PointsCollectableConfigId, autoCollect: true),
    ];
}
