using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.MapObjects;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>The view of a stationary gun that an ability places. It becomes valid when its delivery box has landed.</summary>
public sealed class TurretBehaviour : StandardCharacterBehaviour
{
    public TurretShooting Shooting = null!;
    public TurretVisual Visual = null!;
    public TurretControl Control = null!;
    public DeliveryBox DeliveryBox = null!;

    public override Type CharacterType => Type.Turret;

    public override Vector2 Velocity => Vector2.Zero;

    public override float ViewRadius => BattleConfigs.Game.HidingArea.TurretViewRadius;

    public override void Setup(Character character)
    {
        base.Setup(character);
        DeliveryBox.OnSpawnAnimated += MakeValid;
        DeliveryBox.AnimateSpawn(character.OwnerId, Battle.EffectFactory);
    }

    public override Vector3 GetShootPosition(Ammo ammo) => Visual.Muzzle.Position;

    public override void Die()
    {
        base.Die();
        Battle.ObjectFactory.SpawnVehicleExplosion(Transform.Position);
        Object.Destroy();
    }
}
