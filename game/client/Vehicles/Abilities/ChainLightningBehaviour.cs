using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Cloud;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Simulation.Entities;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A bolt that jumps from victim to victim. The server announces each jump by moving the ammunition's finish point.</summary>
public sealed class ChainLightningBehaviour : BulletBehaviour, IEntityBehaviour
{
    public AmmoTeamColorizer? Colorizer;

    private StrafeSyncMovement? _movement;
    private SceneObject? _lastObstacle;
    private int _soundsLeft;

    IEntity IEntityBehaviour.Entity { get; set; } = null!;

    protected override float EndBehindTarget => float.PositiveInfinity; // it turns toward its next victim there

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        Colorizer?.Setup(owner);
        _lastObstacle = null;
        _soundsLeft = BattleConfigs.Ability<AbilityChainLightningConfig>(ammo).MaxTargets;
    }

    public override void Die(bool spawnExplosion)
    {
        var (factory, position) = (Owner.ObjectFactory(), Transform.Position);
        _movement = null;
        factory.SpawnAmmoExplosionAudioEffect(position, Owner);
        base.Die(spawnExplosion);
        factory.SpawnLightningExplosion(position);
    }

    protected override Vector3 GetClientStartPosition(CharacterBehaviour owner) =>
        Ammo.StartPosition.ToVector3() with { y = owner.GetShootPosition(Ammo).y };

    protected override IMovement GetMovement(IMovementOwner movementOwner) =>
        _movement = (StrafeSyncMovement)base.GetMovement(movementOwner);

    protected override void OnUpdate()
    {
        if (_movement == null)
            return;

        if (!Ammo.IsAlive)
        {
            Die(true);
        }
        else if (_movement.ServerFinishPosition != Ammo.FinishPosition)
        {
            StartPosition = Position2d;
            _movement.Follow(Ammo.StartPosition, Ammo.FinishPosition);
            FindWall();
        }
        else if (((Bullet)Ammo).IsTargetLocked && CharacterManager.Instance.GetCharacterBehaviour(TargetCharacterId) != null)
        {
            // It waits at its victim, where the server's next tick decides how it goes on.
            var turn = HitDistance + Ammo.AmmoConfig.Speed * CloudConfig.Simulation.UpdateTimestamp / 1000;
            Position2d -= ServerDirection * MathF.Max(0, Vector2.Dot(Position2d - Ammo.StartPosition, ServerDirection) - turn);
        }
    }

    // Touches don't show hits: the view may touch two enemies at once, and may miss a victim when the server's bolt turns early.
    protected override void OnPierced(CharacterBehaviour victim)
    {
        if (_soundsLeft-- > 0)
            Owner.ObjectFactory().SpawnLightningShotAudioEffect(Transform.Position);

        Owner.ObjectFactory().SpawnLightningHit(victim.Transform.Position);
    }

    protected override void HandleHitWithObstacle(SceneObject obstacle)
    {
        if (obstacle != _lastObstacle)
            Owner.ObjectFactory().SpawnLightningHit(Transform.Position);

        _lastObstacle = obstacle;
    }
}
