/*
 * Checks objects of the battle map in a headless engine, without a running battle. Each test
 * builds a small scene from bare objects and, where time matters, steps the host so that physics,
 * fades and lifetimes advance. The host and the fake local player are created anew for each test
 * and released in Dispose.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Battle.MapObjects.Destroyables;
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Unplaced.Arena;
using Grimtread.Model.Tests;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Tests.Battle;

public sealed class MapObjectTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly FakeLocalPlayer _player = new() { TeamIndex = 2 };

    public void Dispose()
    {
        _host.Dispose();
        _player.Dispose();
    }

    // The wall spans z from 8.2 to 11.8, and the search walks in steps of a twentieth of the distance from the origin.
    [Theory]
    [InlineData(5, 2, 5)]
    [InlineData(9, 0, 8.1f)]
    [InlineData(9, 2, 7.1f)]
    [InlineData(11, 0, 12.1f)]
    public void A_point_inside_a_wall_moves_to_the_nearer_free_side(float z, float radius, float expectedZ)
    {
        var wall = new SceneObject("wall") { Layer = MapSceneManager.ImpassableLayer };
        wall.Transform.Position = new Vector3(0, 0, 10);
        wall.Add(new BoxCollider { Size = new Vector3(10, 4, 3.6f) });

        // From z = 9 a step is 0.45: 8.55 is still inside the wall and 8.1 is free. From z = 11 a
        // step is 0.55, which leads over 11.55 to 12.1. With a radius of 2 the expected 7.1 lies 1
        // further out than 8.1, which is half the radius. The point at z = 5 is free already and
        // stays.
        var point = new MapSceneManager().ValidatePointWithImpassables(new Vector2(0, z), Vector2.Zero, radius);

        Assert.Equal(expectedZ, point.y, 0.001f);
    }

    [Fact]
    public void Every_object_from_a_template_points_to_its_own_lightmaps()
    {
        ObjectTemplates.Register("hut", () =>
        {
            var hut = new SceneObject("hut");
            var wall = hut.Add(new MeshRenderer());
            hut.Add(new TemplateLightmapData
            {
                Renderers = [new() { Renderer = wall, LightmapIndex = 1, LightmapOffsetScale = new(0.5f, 0.5f, 0f, 0.5f) }],
                Lightmaps = [Texture.White, Texture.Missing],
            });
            return hut;
        });

        // ToList creates the two huts once; a lazy query would create new ones at each enumeration
        // and add further lightmaps to the scene.
        var walls = Enumerable.Range(0, 2).Select(_ => ObjectTemplates.Create("hut")!.Get<MeshRenderer>()!).ToList();

        // The template's index 1 counts within its own two lightmaps. The first hut's maps start
        // at 0 in the scene and the second's at 2, which gives 0 + 1 = 1 and 2 + 1 = 3.
        Assert.Equal([1, 3], walls.Select(wall => wall.LightmapIndex));
        Assert.Equal([Texture.White, Texture.Missing, Texture.White, Texture.Missing], EngineScenes.Active.Lightmaps);
        Assert.Equal(0.5f, walls[1].LightmapScaleOffset.W);
    }

    [Fact]
    public void A_sector_takes_its_holders_colour_exactly_even_after_a_long_frame()
    {
        ShippedRegistries.Register();
        var border = new SceneObject("border").Add(new MeshRenderer { SharedMaterial = new Material("layer") });
        border.Object.Add(new SectorBorderColorizer { SectorId = 3, Renderers = [border] });

        new ControlPointOwnerChangedEvent(3, 2, CaptureStatusType.Ally).Launch();
        // This event is for another sector; if the border reacted to it, it would end in the enemy
        // colour.
        new ControlPointOwnerChangedEvent(4, 1, CaptureStatusType.Enemy).Launch();
        _host.StepSeconds(0.4f);
        // A single frame of 0.3 seconds carries the fade past its end, so a blend that isn't
        // clamped would miss the exact colour.
        _host.StepOnce(0.3f);

        Assert.Equal(Theme.Ally, border.Material!.GetColor("_Tint"));
    }

    [Theory]
    [InlineData("Character", "", true)]
    [InlineData("Default", DestroyableBehaviour.ArtilleryExplosionTag, true)]
    [InlineData("Default", "", false)]
    public void A_prop_breaks_under_vehicles_and_artillery_but_not_under_bullets(string layer, string tag, bool breaks)
    {
        var prop = new SceneObject("prop");
        var look = prop.Add(new MeshRenderer());
        prop.Add(new DestroyableBehaviour { Collider = prop.Add(new BoxCollider { IsTrigger = true }), MeshRenderer = look });
        // Prop and intruder both stay at the default position, so they overlap from the first
        // step.
        var intruder = new SceneObject("intruder") { Layer = PhysicsLayers.Of(layer), Tag = tag };
        intruder.Add(new SphereCollider());
        intruder.Add(new RigidBody());

        _host.Step(3);

        // A broken prop is recognised by its renderer being switched off.
        Assert.Equal(breaks, !look.IsEnabled);
    }

    [Fact]
    public void An_effect_that_rode_on_a_vehicle_returns_to_its_pool_once_and_outlives_the_vehicle()
    {
        ObjectTemplates.Register("sparks", static () => new SceneObject("sparks").Add(new AutoDestroyable { TimeTillDestroy = 1 }).Object);
        // Nothing is preloaded, so the amount checked at the end counts just what was returned.
        var pool = PoolFactory.CreatePool<AutoDestroyable>("sparks", poolSize: 4, preloadSize: 0);
        var vehicle = new SceneObject("vehicle");
        var effect = ObjectFactory.CreateFromPool(pool);
        effect.Transform.SetParent(vehicle.Transform);

        // The lifetime of 1 second has passed, so the effect has already gone back by itself while
        // it was a child of the vehicle.
        _host.StepSeconds(1.1f);
        // This second return must change nothing, or the pool would hold the same effect twice.
        effect.ProcessDestroy();
        // An effect still attached to the vehicle would be destroyed along with it, and the pool
        // would hand out a dead object.
        vehicle.DestroyNow();

        Assert.Equal(1, pool.ObjectsAmount);
        Assert.True(pool.Acquire().IsOn);
    }
}
