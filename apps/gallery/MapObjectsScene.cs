/*
 * Lays out the battle's map objects in three rows on a flat ground, with a radar beside them, so
 * that they can be seen without a battle. Build sets up the camera and ground, registers the art
 * and battle templates, and then passes template names from the registries to PlaceRow. PlaceRow
 * creates each object and switches off what would need a battle.
 */
using Grimtread.Client.Art;
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Gallery;

public sealed class MapObjectsScene : GalleryScene
{
    public override string Name => "map-objects";

    public override string Summary => "Pick-ups, containers, the radar and the marks of the game modes";

    public override void Build()
    {
        var camera = new SceneObject("camera").Add(new Camera { Background = SceneryColors.Sand, FieldOfView = 30 });
        camera.Transform.Position = new Vector3(0, 22, -14);
        camera.Transform.LookAt(Vector3.Zero);
        // The debug panel is given the camera, so that its view can be adjusted while the scene
        // runs.
        CameraDebugConfig.Create(UIKit.CreateCanvas().Transform, camera);
        var ground = new MeshBuilder();
        ground.Sheet(Outline.Rectangle(-40, -20, 40, 40), 0, Color.Hex("#A98F66"));
        new SceneObject("ground").Add(new MeshRenderer { Mesh = ground.Build("ground"), SharedMaterial = new Material("solid") });

        // Registration has to come first, because the registry instances read below and the
        // templates that PlaceRow creates depend on it.
        ShippedRegistries.Register();
        BattleTemplates.Register();
        var units = UnitsRegistry.Instance!;
        PlaceRow(4.5f, units.ChestPoints, units.ChestBooster, units.ResourcePoint, EffectsRegistry.Instance!.VehicleBlind);
        PlaceRow(0, units.CollectableHealth, units.CollectableBooster, units.CollectablePoint, units.Resource);
        PlaceRow(-4.2f, [.. units.GameModifierItems.Values]);
        var radar = new SceneObject("radar").Transform;
        radar.Position = new Vector3(9, 0, 2);
        // Base and dish are separate meshes under one transform, so both take the radar's
        // position.
        foreach (var mesh in (Mesh[])[StructureModels.RadarBase, StructureModels.RadarDish])
            new SceneObject(mesh.Name, radar).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = new Material("solid") });
    }

    // Components that need a running battle are taken out.
    private static void PlaceRow(float z, params string[] templates)
    {
        for (var i = 0; i < templates.Length; i++)
        {
            // The callback is handed to Create, so the components are dealt with as part of
            // creation. Templates without them pass through unchanged.
            var shown = ObjectTemplates.Create(templates[i], null, static made =>
            {
                made.Get<CollectablePointBehaviour>()?.IsEnabled = false;
                made.Get<VehicleBlindEffect>()?.Remove();
            })!;
            // Objects stand 4.4 apart starting at x = -9, so the fourth one is at 4.2.
            shown.Transform.Position = new Vector3(i * 4.4f - 9, 0, z);
        }
    }
}
