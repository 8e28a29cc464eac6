/*
 * Shows the battle's special materials side by side: ground marks in the back row, vehicle states
 * in the middle and textures in front. Build sets up the camera and ground and then calls one
 * method for each row. Put places a mesh and AddModel a vehicle, and both return the material in
 * use, so callers set shader values after placing. The scene is static apart from what the shaders
 * and the second camera draw.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Vehicles;

namespace Grimtread.Gallery;

public sealed class MarksScene : GalleryScene
{
    public override string Name => "marks";

    public override string Summary =>
        "Zones, rings and aims on the ground; vehicles that fade, flash, lean and dissolve; render textures";

    public override void Build()
    {
        var camera = new SceneObject("camera").Add(new Camera { Background = Color.Hex("#B9A689"), FieldOfView = 26f });
        camera.Transform.Position = new Vector3(0f, 17f, -17f);
        camera.Transform.LookAt(new Vector3(0f, 0f, -0.2f));
        var table = new MeshBuilder();
        table.Sheet(Outline.Rectangle(-40f, -20f, 40f, 40f), 0f, Color.Hex("#A98F66"));
        // The table lies at the origin in its own size, so it needs neither an offset nor a scale.
        Put(table.Build("table"), new Material("solid"), default, 1f);

        MarkTheGround();
        ShowVehicles();
        AddTextures();
    }

    private static void MarkTheGround()
    {
        // The square is scaled to 4 by Put, and the ring inside it is left to the material, which
        // takes the fill as a ratio.
        var ring = Put(GroundShapes.Square, new Material("capture_ring"), new Vector3(-7.4f, 0f, 3.4f), 4f);
        ring.SetColor("_FillColor", Color.Hex("#4CC4FF"));
        ring.SetFloat("_FillRatio", 0.35f);
        var zone = Put(GroundShapes.Square, new Material("zone") { Color = Color.Hex("#FF4657") }, new Vector3(-2.7f, 0f, 3.4f), 4f);
        // The shader is told the same 4 by 4 size that Put gives the square, so change both
        // together.
        zone.SetVector("_scale", new System.Numerics.Vector4(4f, 4f, 0f, 0f));
        zone.SetFloat("_Fill", 0.6f);
        // This ring has its measurements in the mesh itself, so it is placed at size 1.
        Put(GroundShapes.Ring(1.8f, 0.2f), new Material("layer") { Color = Color.Hex("#FFD166") }, new Vector3(2f, 0f, 3.4f), 1f);
        Put(
            GroundShapes.Line, new Material("aim_line") { Color = Color.Hex("#FFF4D0") }, new Vector3(4.7f, 0f, 1.6f), 1f,
            new Vector3(1.2f, 1f, 4f))
            .SetFloat("_Fill", 0.7f);
        Put(
            GroundShapes.Arc, new Material("aim_arc") { Color = Color.Hex("#FFF4D0") }, new Vector3(6.2f, 0f, 1.6f), 1f,
            new Vector3(0.25f, 1f, 4f))
            .SetFloat("_ArcAmplitude", 2.4f);
        Put(Cone(), new Material("aim_cone") { Color = Color.Hex("#FFF4D0") }, new Vector3(8.4f, 0f, 1.4f), 1f);
    }

    private static void ShowVehicles()
    {
        // One skin is shared by the whole row. The differences between the vehicles are set on the
        // paint that AddModel returns for each.
        var skin = Skin.Camouflage("olive", Color.Hex("#8E9C62"), Color.Hex("#7A8952"), Color.Hex("#A5A874"), 1);
        AddModel(skin, 0).SetFloat("_Transparency", 0.5f);

        var hit = AddModel(skin, 1);
        // The flash needs its keyword switched on as well as its values.
        hit.SetKeyword("JUMP", true);
        hit.SetFloat("_JumpAmplitude", 0.08f);
        hit.SetFloat("_TintModifier", 2.2f);
        hit.SetColor("_SideColor", EffectLooks.OwnShot.WithAlpha(0f));

        var leaning = AddModel(skin, 2);
        leaning.SetFloat("_BounceDataX", 0.12f);
        leaning.SetFloat("_BounceDataZ", 0.12f);

        // The wreck takes the fourth place at x = 6.9, where AddModel would put place 3. It needs
        // another material, so it is drawn directly with Put: only the hull, neither turned nor
        // given a shadow.
        var model = VehicleModels.Get(VehicleModels.Identifiers[3]);
        var wreck = new Material("wreck") { MainTexture = skin };
        wreck.SetFloat("_DissolveState", 0.55f);
        Put(model.Hull, wreck, new Vector3(6.9f, 0f, -1.6f), 1f);
    }

    /// <summary>Shows a texture baked from a material, a camera's render target, and the placeholder for a missing image file.</summary>
    private static void AddTextures()
    {
        var baked = new RenderTexture("baked", 128, 128);
        var ring = new Material("picture")
        {
            MainTexture = Skin.Camouflage("rust", Color.Hex("#C06A4E"), Color.Hex("#A5563E"), Color.Hex("#D98B68"), 4),
        };
        // The material is painted into the texture here once, and the quad below then shows the
        // result as an ordinary picture.
        baked.Paint(ring);
        Put(
            GroundShapes.Line, new Material("picture") { MainTexture = baked }, new Vector3(-6.8f, 0f, -6.4f), 1f,
            new Vector3(2.6f, 1f, 2.6f));

        var seen = new RenderTexture("seen", 512, 512) { AntiAliasing = 2 };
        // The second vehicle stands 1000 units to the side, so that the main camera does not see
        // it and the picture camera sees nothing else.
        var far = new Vector3(-1000f, 0f, 0f);
        var view = VehicleView.Create(VehicleModels.Get(VehicleModels.Identifiers[5]), Texture.White);
        view.Transform.SetPositionAndRotation(far, Quaternion.Euler(0f, 150f, 0f));
        // With Target set, this camera draws into the texture and not on the screen. The clear
        // background leaves the area around the vehicle transparent.
        var camera = new SceneObject("picture camera").Add(new Camera { Target = seen, Background = Color.Clear, FieldOfView = 24f });
        camera.Transform.Position = far + new Vector3(0f, 5f, -8f);
        camera.Transform.LookAt(far + new Vector3(0f, 0.5f, 0f));
        Put(GroundShapes.Line, new Material("picture") { MainTexture = seen }, new Vector3(-2f, 0f, -7f), 1f, new Vector3(4f, 1f, 4f));

        Put(
            GroundShapes.Line, new Material("picture") { MainTexture = Texture.FromFile("no such picture.png") },
            new Vector3(2.4f, 0f, -6.4f), 1f, new Vector3(2.4f, 1f, 2.4f));
        // The text is deliberately not valid shader code, so this quad shows what is drawn when a
        // shader cannot be compiled.
        Put(
            GroundShapes.Line, new Material(Shader.FromText("broken", "#include \"scene\"\nthis is no shader")),
            new Vector3(5.4f, 0f, -6.4f), 1f, new Vector3(2.4f, 1f, 2.4f));
        // Three points make one bend: the middle one is raised to 1 while the ends stay just above
        // the ground.
        var line = new SceneObject("line").Add(new LineRenderer { PointCount = 3, Width = 0.15f, SharedMaterial = new Material("trail") });
        line.SetPoint(0, new Vector3(7.4f, 0.1f, -6.4f));
        line.SetPoint(1, new Vector3(8.4f, 1f, -5f));
        line.SetPoint(2, new Vector3(9.4f, 0.1f, -6.4f));
    }

    /// <summary>
    /// Adds a vehicle to the middle row. The place picks both the model and the position: place 2
    /// is the third identifier at x = -6.9 + 2 * 4.6 = 2.3. The returned paint lets the caller
    /// change this vehicle's look.
    /// </summary>
    private static Material AddModel(Texture skin, int place)
    {
        var view = VehicleView.Create(VehicleModels.Get(VehicleModels.Identifiers[place]), skin);
        view.Transform.SetPositionAndRotation(new Vector3(-6.9f + place * 4.6f, 0f, -1.6f), Quaternion.Euler(0f, 150f, 0f));
        view.Object.Add(new GroundShadow { Size = view.Model.Size, Height = 1.3f });
        return view.Paint;
    }

    /// <summary>
    /// Builds a flat fan on the ground from six quads, opening along +z. Steps run from -3 to 3 at
    /// 0.12 radians each, so it spans 0.72 radians, about 41 degrees, between distances 0.6 and
    /// 3.6.
    /// </summary>
    private static Mesh Cone()
    {
        var cone = new MeshBuilder();
        for (var i = -3; i < 3; i++)
        {
            var (near, far) = (At(i, 0.6f), At(i, 3.6f));
            // The far side of one quad uses the same step as the near side of the next, so the
            // strips join without gaps.
            var (nextNear, nextFar) = (At(i + 1, 0.6f), At(i + 1, 3.6f));
            cone.Quad(Corner(near, 0.2f), Corner(far, 1f), Corner(nextFar, 1f), Corner(nextNear, 0.2f));
        }

        return cone.Build("cone");

        static Vector3 At(int step, float reach) => new(MathF.Sin(step * 0.12f) * reach, 0f, MathF.Cos(step * 0.12f) * reach);
        // The texture coordinate carries the distance along the fan, from 0.2 at the inner edge to
        // 1 at the outer, for the material to shade by.
        static Vertex Corner(Vector3 at, float edge) => new(at, Vector3.Up, Color.White, new Vector2(edge, edge));
    }

    /// <summary>
    /// Places a mesh and returns the renderer's material for further settings. A given scale
    /// replaces size altogether; without one, size applies to all three axes.
    /// </summary>
    private static Material Put(Mesh mesh, Material material, Vector3 at, float size, Vector3? scale = null)
    {
        var shown = new SceneObject(mesh.Name);
        shown.Transform.Position = at;
        shown.Transform.LocalScale = scale ?? Vector3.One * size;
        return shown.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material }).SharedMaterial!;
    }
}
