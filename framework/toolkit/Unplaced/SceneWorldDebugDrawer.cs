/*
 * Redraws a snapshot of the assigned GameWorld on each update, through whichever drawer
 * DebugDrawer currently provides. Enabling the component registers it with WorldDebugDrawer, and
 * disabling it unregisters it. It reads the live collections of the world directly, without
 * locking, so the world must not change on another thread meanwhile.
 */
using Vek.Engine.Objects;
using Vek.Simulation.Debugging;
using Vek.Simulation.Unplaced;
using Vek.Simulation.World;

namespace Vek.Toolkit.Unplaced;

/// <summary>
/// While enabled, draws the server-side state of an in-process world: obstacles, characters, shots and collectables. Only for worlds that
/// run on the client's thread.
/// </summary>
public sealed class SceneWorldDebugDrawer : Component, IWorldDebugDrawer
{
    public GameWorld? GameWorld { get; set; }

    protected override void OnEnabled() => WorldDebugDrawer.Register(this);

    protected override void OnDisabled() => WorldDebugDrawer.Unregister();

    protected override void OnUpdate()
    {
        // Until a world is assigned there is nothing to draw.
        if (GameWorld == null)
            return;

        // Fetched anew on each update, because SceneDebugDrawerBehaviour swaps the registered
        // drawer when it is enabled or disabled. The shapes below use duration 0, since the next
        // update draws them again.
        var drawer = DebugDrawer.Instance;
        foreach (var fixture in GameWorld.FixtureSystem.GetFixtures(Fixture.Type.Obstacle))
            drawer.DrawShape(fixture.Shape, Color.White, 0);

        foreach (var control in GameWorld.CharacterSystem.CharacterControls)
        {
            drawer.DrawShape(control.Fixture.Shape, Color.Green, 0);
            drawer.DrawLabel(control.Character.Position, $"{control.Character.CharacterId}: {control.Character.Health}", Color.Green, 0);
        }

        foreach (var ammo in GameWorld.AmmoSystem.Ammo)
            drawer.DrawLine(ammo.Position, ammo.FinishPosition, Color.Red, 0);

        foreach (var item in GameWorld.CollectableSystem.Collectables)
            drawer.DrawCircle(item.Position, item.Config.Radius, Color.Blue, 0);
    }
}
