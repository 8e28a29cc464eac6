using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Client.Vehicles.Movement;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Routines;
using Vek.Engine.Sound;
using Vek.Network;
using Vek.Simulation.Characters;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>
/// The view of a mine on tracks, which the bot logic drives at enemies. It asks the server to blow it up when one is near.
/// </summary>
public sealed class TrackedMineBehaviour : StandardCharacterBehaviour, ITeamBody
{
    private const float EnemyCheckPeriod = 0.12f;

    public TrackedMineMovement Movement = null!;
    public DeliveryBox DeliveryBox = null!;
    public AmmoTeamColorizer Colorizer = null!;
    public Renderer Underlay = null!;

    /// <summary>The object that is shown once the mine has landed.</summary>
    public SceneObject Activation = null!;

    /// <summary>The mine's collider, disabled until it has landed.</summary>
    public Collider CollisionCollider = null!;

    public AudioSource EffectSource = null!;
    public AudioClipInfo MineOpen = null!;

    public AbilityTrackedMineConfig AbilityConfig =>
        field ??= BattleConfigs.Ability<AbilityTrackedMineConfig>(Model.Abilities.AbilityConfig.Identifier.TrackedMine);

    public Collider[] CollisionColliders => [CollisionCollider];

    public override Type CharacterType => Type.TrackedMine;

    public override Vector2 Velocity => Movement.SmoothVelocity;

    public override float ViewRadius => BattleConfigs.Game.HidingArea.TrackedMineViewRadius;

    public override void Setup(Character character)
    {
        base.Setup(character);
        Colorizer.Setup(this);
        DeliveryBox.OnSpawnAnimated += OnLanded;
        DeliveryBox.AnimateSpawn(character.OwnerId, Battle.EffectFactory);
    }

    public override void Die()
    {
        base.Die();
        Battle.ObjectFactory.SpawnTrackedMineExplosion(Transform.Position, AbilityConfig.ExplosionRadius);
        Object.Destroy();
    }

    private void OnLanded()
    {
        DeliveryBox.OnSpawnAnimated -= OnLanded;
        CollisionCollider.IsEnabled = true;
        Activation.SetActive(true);
        EffectSource.Play(MineOpen);
        MakeValid();
        FriendlyCollisions.Ignore(this);
        StartRoutine(Hunt());
    }

    private IEnumerator Hunt()
    {
        yield return Wait.Seconds(AbilityConfig.StartDelay);
        Movement.CanMove = true;
        Underlay.Material!.Color = UnderlayColors.Of(this);
        Underlay.IsEnabled = true;
        while (IsValid)
        {
            if (IsEnemyInRange())
            {
                // Repeated, because the server refuses while the enemy is out of the explosion's reach there.
                var request = NetworkPool.GetOperation<CharacterSelfDestroyRequest>();
                request.CharacterId.Value = Character.CharacterId;
                request.Send();
            }

            yield return Wait.Seconds(EnemyCheckPeriod);
        }
    }

    private bool IsEnemyInRange()
    {
        foreach (var view in CharacterObjectManager.Instance.Characters)
        {
            var other = view.Character;
            if (other.TeamIndex != Character.TeamIndex && !other.Config.IsChestBooster() && !other.Config.IsChestPoints()
                && Vector2.Distance(view.Position2d, Position2d) <= AbilityConfig.ActivationRadius)
                return true;
        }

        return false;
    }
}
