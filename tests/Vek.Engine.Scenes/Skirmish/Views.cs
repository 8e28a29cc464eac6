/*
 * Builds the scene objects for characters and ammo that the simulation creates. Session adds both
 * Show methods to the create delegates, and the view they return is what the simulation then works
 * with. From then on VehicleView copies position and direction from its Character on each update,
 * so the simulation leads and the scene follows.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Vek.Engine.Shown.Skirmish;

/// <summary>Puts what the server tells of into the scene. It all stays without a model: the observer draws lines.</summary>
internal static class Views
{
    public static ICharacterBehaviour Show(Character character)
    {
        var vehicle = new SceneObject("vehicle " + character.CharacterId) { Layer = PhysicsLayers.Of("Character") };
        // The centre is one unit up and the height is 2, so the box stands on the ground instead
        // of sinking halfway into it.
        vehicle.Add(new BoxCollider { Size = new Vector3(character.Size.x, 2f, character.Size.y), Center = Vector3.Up });
        return vehicle.Add<VehicleView>();
    }

    public static IAmmoBehaviour? Show(Ammo ammo)
    {
        var shot = new SceneObject("shot " + ammo.AmmoId);
        // Targeted ammo gets a body and a trigger before its behaviour is added; other kinds, if
        // they are not TargetedAmmo, have no collider here.
        if (ammo is TargetedAmmo)
        {
            shot.Add(new RigidBody { IsFast = true });
            shot.Add(new SphereCollider { Radius = 0.3f, IsTrigger = true });
        }

        return ammo switch
        {
            Bullet => shot.Add<BulletBehaviour>(),
            Laser => shot.Add<LaserBehaviour>(),
            Flame => shot.Add<FlameBehaviour>(),
            Grenade => shot.Add<GrenadeBehaviour>(),
            AttackZone => shot.Add<AttackZoneBehaviour>(),
            _ => null,
        };
    }

    private sealed class VehicleView : CharacterBehaviour
    {
        public override Vector3 GetShootPosition(Ammo ammo)
        {
            var muzzle = (Position2d + Character.Aim * Character.Config.ShootOffset).ToVector3();
            // The aim is flat, so the height is set by hand, to the middle of the vehicle's
            // collider.
            muzzle.y = 1f;
            return muzzle;
        }

        public override void Die()
        {
            // The base class finishes its own part first, while the scene object still exists;
            // then the object goes, and its collider with it.
            base.Die();
            Object.Destroy();
        }

        protected override void OnUpdate()
        {
            Position2d = Character.Position;
            Direction2d = Character.Direction;
        }
    }
}
