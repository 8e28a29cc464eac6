/*
 * Shows a single vehicle on the hangar's table, with a mirror image beneath it, floating dust and
 * a camera that orbits it. AddModel creates both the vehicle and its reflection, which keeps their
 * pose and skin the same; Build then turns the second one upside down.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Grimtread.Client.Art.Hangar;
using Grimtread.Client.Art.Vehicles;

namespace Grimtread.Gallery;

public sealed class HangarScene : GalleryScene
{
    private const int BelowFloor = 1900;

    public override string Name => "hangar";

    public override string Summary => "One vehicle close up; drag to turn the camera";

    public override void Build()
    {
        SceneLight.Current = HangarHall.LiveLight;
        HangarHall.Build();
        var skin = Skin.Camouflage("olive", Color.Hex("#93A364"), Color.Hex("#7C8C50"), Color.Hex("#ACB07C"), 1);
        var vehicle = AddModel(skin, "vehicle");
        vehicle.Paint.SetColor("_RimColor", Color.Hex("#8FB4FF").WithAlpha(0.3f));
        vehicle.Object.Add(new GroundShadow { Size = vehicle.Model.Size, Height = 1f, GroundHeight = HangarHall.TableHeight });

        var reflection = AddModel(skin, "reflection");
        // The model's origin lies at table height, so a negative y scale mirrors it about the
        // table top: a point 1 unit above appears 1 unit below.
        reflection.Transform.LocalScale = new Vector3(1f, -1f, 1f);
        // Inactive parts are included, so a part switched on later already has the right queue.
        foreach (var part in reflection.Object.AllInChildren<MeshRenderer>(includeInactive: true))
            part.Material!.Queue = BelowFloor;

        Motes();
        var camera = new SceneObject("camera").Add(
            new Camera { Background = Color.Hex("#1A1F2A"), FieldOfView = 30f, Near = 0.5f, Far = 60f });
        camera.Object.Add(new OrbitCamera { Center = new Vector3(0.2f, 1.05f, 0f), Distance = 9.4f, Rest = new Vector2(0f, 11f) });
    }

    /// <summary>
    /// Any change of pose here moves vehicle and reflection together, which they need in order to
    /// meet at the table.
    /// </summary>
    private static VehicleView AddModel(Texture skin, string name)
    {
        var view = VehicleView.Create(VehicleModels.Get(VehicleModels.Identifiers[0]), skin);
        view.Object.Name = name;
        view.Transform.SetPositionAndRotation(new Vector3(0f, HangarHall.TableHeight, 0f), Quaternion.Euler(0f, 222f, 0f));
        view.Turret.LocalRotation = Quaternion.Euler(0f, -16f, 0f);
        return view;
    }

    /// <summary>
    /// The burst of 40 means the air isn't empty at the start. At 14 a second and lives of 4 to 7
    /// s, about 77 motes are in the air later on. They fade in over the first 30% of their life and
    /// then out, so none pops into or out of view.
    /// </summary>
    private static void Motes() => new SceneObject("dust").Add(new ParticleSystem
    {
        Rate = 14f, Burst = 40, StartSize = new(0.015f, 0.04f), StartSpeed = new(0.02f, 0.12f), StartLifetime = new(4f, 7f),
        Gravity = 0.004f,
        Emitter = new Emitter { Position = new Vector3(0f, 2f, 0f), Scale = new Vector3(8f, 4f, 6f), Angle = 180f },
        ColorOverLifetime = new Gradient(
            (0f, Color.Hex("#FFE3B0").WithAlpha(0f)), (0.3f, Color.Hex("#FFE3B0").WithAlpha(0.5f)),
            (1f, Color.Hex("#FFE3B0").WithAlpha(0f))),
        SharedMaterial = new Material("glow"),
    });
}
