/*
 * Redraws the battle as debug shapes once per frame, from the state that the client's managers
 * hold. OnLateUpdate goes through obstacles, items, flags, ways, vehicles and shots, and hands the
 * last three kinds to their own Draw methods. Vehicles and shots are coloured by ColorOf, which
 * compares their owner with the hero owner. The class keeps nothing between frames. The ways come
 * from Session.Current, so a session must exist before the first late update.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Simulation.Debugging;
using Vek.Simulation.Tests.Entities;
using Vek.Simulation.Tests.Skirmish;
using Vek.Simulation.World;
using Vek.Toolkit.Battle;

namespace Vek.Engine.Shown.Skirmish;

/// <summary>Draws what the client knows onto the ground, when everything has found its place in the frame.</summary>
public sealed class Observer : Component
{
    private static readonly Color Own = new(1f, 0.82f, 0.4f);
    private static readonly Color Ally = new(0.3f, 0.77f, 1f);
    private static readonly Color Enemy = new(1f, 0.27f, 0.34f);
    private static readonly Color Gain = new(0.48f, 0.85f, 0.56f);
    private static readonly Color Quiet = new(0.96f, 0.95f, 0.92f, 0.35f);

    private static IDebugDrawer Drawer => DebugDrawer.Instance;

    protected override void OnLateUpdate()
    {
        // Session registers the obstacles as fixtures but leaves out the dynamic ones, so those
        // need the second loop below.
        foreach (var fixture in GameplayManager.Instance.FixtureSystem.GetFixtures(Fixture.Type.Obstacle))
            Drawer.DrawShape(fixture.Shape, Quiet, 0f);

        foreach (var obstacle in DynamicObstacleSyncManager.Instance.Obstacles)
            Drawer.DrawShape(obstacle.Shape, Color.White, 0f);

        foreach (var item in OrvaneEngine.Instance.GetCollectableItems())
            Drawer.DrawCircle(item.Position, item.Config.Radius, item.IsHealth ? Gain : Color.White, 0f);

        // The filter accepts every entity and the cast throws on another type, so this relies on
        // Flag being the one kind of entity in the battle.
        foreach (var flag in EntityManager.Instance.GetEntities(_ => true).Cast<Flag>())
            Drawer.DrawLabel(flag.Position, $"flag {flag.Height:0}", Color.White, 0f);

        foreach (var driver in Session.Current.Drivers)
            DrawWay(driver);

        foreach (var vehicle in CharacterManager.Instance.Storage.CharacterBehaviours)
            DrawVehicle(vehicle);

        foreach (var shot in EngineScenes.Find<AmmoBehaviour>())
            DrawShot(shot);
    }

    private static Color ColorOf(byte ownerId)
    {
        var (hero, owner) = (OwnerManager.Instance.GetHeroOwner(), OwnerManager.Instance.GetOwner(ownerId));
        // The hero is on its own team too, so identity is tested before the team. A null owner
        // beside an existing hero comes out as Enemy.
        return owner == hero ? Own : owner?.TeamIndex == hero?.TeamIndex ? Ally : Enemy;
    }

    private static void DrawWay(Driver driver)
    {
        var from = driver.Vehicle.Position;
        // Corners before driver.Corner are left out: with Corner at 2 on a way of five, three
        // lines are drawn, the first from the vehicle itself.
        foreach (var corner in driver.Way.Skip(driver.Corner))
        {
            Drawer.DrawLine(from, corner, Quiet, 0f);
            from = corner;
        }
    }

    private static void DrawVehicle(ICharacterBehaviour vehicle)
    {
        var (character, color) = (vehicle.Character, ColorOf(vehicle.Character.OwnerId));
        Drawer.DrawShape(new Rectangle(vehicle.Position2d, character.Size, vehicle.Direction2d), color, 0f);
        Drawer.DrawArrow(vehicle.Position2d, vehicle.Position2d + character.Aim * 3f, color, 0f);
        Drawer.DrawLabel(vehicle.Position2d + new Vector2(-1f, 3.4f), $"{character.OwnerId}: {character.Health}", color, 0f);
    }

    private static void DrawShot(AmmoBehaviour shot)
    {
        var color = ColorOf(shot.Ammo.OwnerId);
        switch (shot.Ammo)
        {
            // Zones with a radius must be matched before the general AttackZone case, which would
            // otherwise take them as rectangles.
            case AttackZone { AttackZoneConfig: { Radius: > 0 } config }:
                Drawer.DrawCircle(shot.Ammo.AimPoint, config.Radius, color, 0f);
                break;

            case AttackZone zone:
                var way = (zone.AimPoint - zone.StartPosition).Normalized;
                var (length, width) = (zone.AttackZoneConfig.Size.x * zone.FillRatio, zone.AttackZoneConfig.Size.y);
                // The centre lies half the filled length ahead of the start, so the rear edge
                // stays put while the zone fills. With Size.x 8 and FillRatio 0.5, the length is 4
                // and the centre is 2 from the start.
                Drawer.DrawShape(new Rectangle(zone.StartPosition + way * (length / 2f), new Vector2(width, length), way), color, 0f);
                break;

            case Grenade:
                // Height is shown as size: on the ground the radius is 0.3, at a height of 5 it is
                // 0.8.
                Drawer.DrawCircle(shot.Position2d, 0.3f + shot.Transform.Position.y * 0.1f, color, 0f);
                Drawer.DrawCircle(shot.Ammo.AimPoint, shot.Ammo.AmmoConfig.ExplosionRadius, Quiet, 0f);
                break;

            default:
                Drawer.DrawLine(shot.Position2d - shot.Transform.Forward.ToVector2() * 2f, shot.Position2d, color, 0f);
                break;
        }
    }
}
