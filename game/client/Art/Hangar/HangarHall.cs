/*
 * Builds the static scenery around the turntable and adds it to the scene. The expensive part,
 * which makes meshes, bakes light into their vertex colours and paints the floor texture, runs in
 * Bake and is kept in a lazy field; Build merely wraps the stored result in new scene objects and
 * materials. Prepare can be called beforehand to run the same bake on a worker thread, but Build
 * works without it. Within the bake, light from the shade baker comes first and the warm falloff
 * of PoolAt is multiplied on top. Door, lamps, floor and tabletop are fitted together by the
 * shared constants, so moving one part usually means checking the others.
 */
using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;

namespace Grimtread.Client.Art.Hangar;

/// <summary>A workshop hall: a polished turntable in a pool of warm light, tools and spare parts around it, the desert outside.</summary>
public static class HangarHall
{
    /// <summary>The height of the turntable's surface.</summary>
    public const float TableHeight = 0.3f;

    /// <summary>
    /// Half the side of the square that the floor texture covers. It must stay larger than Back and
    /// Side, so that the painted area reaches past the walls.
    /// </summary>
    private const float HalfWidth = 14f;

    // Farther out than the camera ever goes.
    private const float Back = 11f;
    private const float Side = 12.5f;
    /// <summary>
    /// Height of the lampshades' lower rim, where the light shafts begin.
    /// </summary>
    private const float LampHeight = 3.5f;
    private const float DoorOpening = 2.9f;
    /// <summary>
    /// Shared by the hole in the floor, the upper edge of the table and the rim of its translucent
    /// top; with different radii, gaps would open between them.
    /// </summary>
    private const float TopRadius = 3.34f;
    /// <summary>
    /// Also the corner count of the floor hole, so edges meet corner to corner. Keep it a multiple
    /// of four, or the striped rim will not close evenly.
    /// </summary>
    private const int TopCorners = 40;

    /// <summary>The hall's lighting: lamps from the upper left and a cool ambient glow from the roof.</summary>
    public static readonly SceneLight Light = new()
    {
        SunDirection = new Vector3(-0.55f, 0.86f, -0.62f).Normalized,
        Sun = new Color(1.0f, 0.82f, 0.58f),
        Sky = new Color(0.38f, 0.43f, 0.56f),
        Ground = new Color(0.26f, 0.25f, 0.33f),
    };

    /// <summary>The lighting of vehicles and crates, whose shaded side is lit up so that its paint can be seen.</summary>
    public static readonly SceneLight LiveLight = Light with
    {
        Sky = new Color(0.42f, 0.47f, 0.58f),
        Ground = new Color(0.52f, 0.5f, 0.56f),
    };

    /// <summary>
    /// The lamps' x positions, which place the lamp models, their light shafts and the glow on the
    /// back wall alike.
    /// </summary>
    private static readonly float[] Lamps = [-4.2f, 0f, 4.2f];

    private static readonly Color Wall = Color.Hex("#56637A");
    /// <summary>
    /// Paint of the steel posts, not of the light shafts; it also colours the dark stripes on the
    /// turntable and, darkened, the lamps.
    /// </summary>
    private static readonly Color Beam = Color.Hex("#3E4A60");
    private static readonly Color Floor = Color.Hex("#7C7A80");
    private static readonly Color Marking = Color.Hex("#E8B23A");
    private static readonly Color Table = Color.Hex("#6F7B90");

    /// <summary>
    /// Lies in x and z as seen from above; Walls extrudes it between two heights, once for each
    /// slat and once for the yellow bottom edge.
    /// </summary>
    private static readonly Outline Slat = BuildSlat();

    // Baked once: the player returns to the hangar after every battle.
    private static readonly Lazy<BakedHall> Baked = new(Bake);

    /// <summary>Bakes the lighting on a worker thread, so that the first <see cref="Build"/> does not stall the frame.</summary>
    public static Task Prepare() => Baked.IsValueCreated ? Task.CompletedTask : Task.Run(() => Baked.Value);

    /// <summary>
    /// Each call adds a new set of objects with new materials, while the meshes and the floor
    /// texture are shared between calls.
    /// </summary>
    public static void Build()
    {
        // Bakes here if nothing has done so yet; if Prepare is still baking, this waits for that
        // run instead of starting a second one.
        var baked = Baked.Value;
        Show(baked.Floor, new Material("ground") { MainTexture = baked.FloorTexture });
        Show(baked.Hall, new Material("baked"));
        Show(baked.Table, new Material("baked"));
        Show(baked.Outside, new Material("layer") { Name = "outside", Queue = 2200 });
        Show(baked.Beams, new Material("layer") { Name = "beams", Queue = 3800 });
        Show(baked.TableTop, new Material("layer") { Name = "polish", Queue = 2150 });
    }

    private static void Show(Mesh mesh, Material material) =>
        new SceneObject(mesh.Name).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });

    private static BakedHall Bake()
    {
        // Two builders, because the furniture must reach the shade baker without the walls.
        var (walls, hall) = (new MeshBuilder(), new MeshBuilder());
        Walls(walls);
        Furnish(hall);
        var table = new MeshBuilder();
        table.Turned(Vector3.Zero, Vector3.Up, [(0f, 3.5f), (0.2f, 3.46f), (0.27f, TopRadius), (-9f, 0f)], TopCorners, Table); // open above
        var shade = new ShadeBaker(hall, table); // the lamps hang inside the walls, which therefore cast no shadow
        // Has to follow the baker's creation, yet precede the lighting, so that the walls receive
        // light without casting shadows.
        hall.Add(walls);
        shade.Light(hall, Light, 2.4f);
        shade.Light(table, Light, 1f);
        // Needs the finished vertex colours, since it multiplies them. Lamps are added afterwards
        // and so keep their full colour.
        hall.Change(InPool);
        table.Change(InPool);
        HangLamps(hall);

        var area = new Rect(-HalfWidth, -HalfWidth, HalfWidth * 2f, HalfWidth * 2f);
        // Uses the same baker as the meshes, so the furniture's shadows on the floor agree with
        // the lighting of the models.
        var floor = new GroundTexture(area, shade, Light);
        return new BakedHall(
            BuildFloor(floor), floor.Paint("floor", 0.035f, FloorAt), hall.Build("hall"), table.Build("table"), BuildBeams(), BuildTop(),
            BuildOutside());
    }

    /// <summary>The desert at sunset, shrunk to a stage flat close behind the half-open door.</summary>
    private static Mesh BuildOutside()
    {
        var outside = new MeshBuilder();
        // Depth shrinks to a fiftieth but width and height to a tenth: scenery 100 units deep
        // takes up 2 units behind the door.
        using (outside.At(new Vector3(0f, 0.2f, Back), scale: new Vector3(0.1f, 0.1f, 0.02f)))
            (Skyline.Sunset with { Sun = new Vector2(-31f, 10f) }).AddTo(outside);

        // A strip of sand hides the step between floor and backdrop: it climbs from 0 at the door
        // to 0.2, the height at which the skyline starts.
        var (near, far) = (Color.Hex("#C98C5A"), Color.Hex("#E2A267"));
        outside.Quad(
            Corner(-9f, 0f, Back, near), Corner(-9f, 0.2f, Back + 1.3f, far),
            Corner(9f, 0.2f, Back + 1.3f, far), Corner(9f, 0f, Back, near));
        return outside.Build("outside");

        static Vertex Corner(float x, float y, float z, Color color) => new(new Vector3(x, y, z), Vector3.Up, color);
    }

    /// <summary>Returns the brightness at a point, which falls off with the distance from the turntable.</summary>
    private static float PoolAt(Vector3 at)
    {
        var delta = at - new Vector3(0f, 0.5f, 0f);
        // Adds 0.7 at the centre. Four units to the side, the exponent is -16 * 0.55 / 16 = -0.55,
        // which leaves about 0.4, for a total near 1.02.
        var table = 0.7f * MathF.Exp(-(delta.x * delta.x * 0.55f + delta.z * delta.z * 0.6f + delta.y * delta.y * 0.35f) / 16f);
        var lamps = 0f;
        foreach (var x in Lamps)
        {
            // Centred on the back wall, 1.1 below the lamp's rim. The small weight on y stretches
            // the glow downwards: at the foot of the wall about 0.39 of the 0.9 is left.
            var off = at - new Vector3(x, LampHeight - 1.1f, Back);
            lamps += 0.9f * MathF.Exp(-(off.x * off.x * 1.1f + off.z * off.z + off.y * off.y * 0.35f) / 2.4f);
        }

        // The constant is the darkest the hall gets, far from table and lamps.
        return 0.62f + table + lamps;
    }

    private static Vertex InPool(Vertex corner) =>
        new(corner.Position, corner.Normal, Solids.Shade(corner.Color, PoolAt(corner.Position)), corner.Uv);

    /// <summary>Builds the dusty light shafts below the lamps.</summary>
    private static Mesh BuildBeams()
    {
        var beams = new MeshBuilder();
        // Both ends share one colour and differ in alpha, so the shaft fades out towards the floor
        // without changing its tint.
        var (near, far) = (Color.Hex("#FFE2AE").WithAlpha(0.2f), Color.Hex("#FFE2AE").WithAlpha(0f));
        foreach (var x in Lamps)
        {
            // The same z as the lamps, one unit in front of the back wall. The shaft widens from 1
            // unit at the top to 4.2 at the foot.
            var (top, foot) = (new Vector3(x, LampHeight, Back - 1f), new Vector3(x, 0.2f, Back - 1f));
            beams.Quad(
                new Vertex(foot + new Vector3(-2.1f, 0f, 0f), Vector3.Up, far),
                new Vertex(top + new Vector3(-0.5f, 0f, 0f), Vector3.Up, near),
                new Vertex(top + new Vector3(0.5f, 0f, 0f), Vector3.Up, near),
                new Vertex(foot + new Vector3(2.1f, 0f, 0f), Vector3.Up, far));
        }

        return beams.Build("beams");
    }

    /// <summary>Builds the floor, with a hole under the turntable through which the vehicle's reflection is seen.</summary>
    private static Mesh BuildFloor(GroundTexture texture)
    {
        var floor = new MeshBuilder();
        // The rim's radius of 19.6 exceeds the distance to the hall's corners, about 16.7, so the
        // floor has no visible end indoors. In the last round, i + 1 equals the corner count and
        // relies on the outline wrapping to its first corner.
        var (hole, rim) = (Outline.Circle(TopRadius, TopCorners), Outline.Circle(HalfWidth * 1.4f, TopCorners));
        for (var i = 0; i < TopCorners; i++)
            floor.Quad(texture.CornerAt(hole[i]), texture.CornerAt(rim[i]), texture.CornerAt(rim[i + 1]), texture.CornerAt(hole[i + 1]));

        return floor.Build("floor");
    }

    /// <summary>Builds the turntable's top, which is translucent so that the reflection shows through.</summary>
    private static Mesh BuildTop()
    {
        var top = new MeshBuilder();
        var (inner, outer) = (Outline.Circle(2.7f, TopCorners), Outline.Circle(TopRadius, TopCorners));
        for (var i = 0; i < TopCorners; i++)
        {
            // The centre is a little brighter and more transparent than the edge of the disc, so
            // the reflection shows best in the middle.
            top.Triangle(Corner(Vector2.Zero, 1.06f, 0.74f), Corner(inner[i], 0.9f, 0.8f), Corner(inner[i + 1], 0.9f, 0.8f));
            // Two segments per stripe: 0 and 1 are yellow, 2 and 3 dark, which makes ten stripes
            // of each colour round the rim.
            var tint = i % 4 < 2 ? Marking : Beam;
            top.Quad(Stripe(inner[i], tint), Stripe(outer[i], tint), Stripe(outer[i + 1], tint), Stripe(inner[i + 1], tint));
        }

        return top.Build("table top");

        static Vertex Corner(Vector2 at, float light, float opacity) =>
            new(new Vector3(at.x, 0.27f, at.y), Vector3.Up, Solids.Shade(Table, light).WithAlpha(opacity));

        // The top does not pass through InPool, so the stripes apply the falloff themselves.
        static Vertex Stripe(Vector2 at, Color tint) =>
            new(new Vector3(at.x, 0.27f, at.y), Vector3.Up, Solids.Shade(tint, PoolAt(new Vector3(at.x, 0f, at.y))).WithAlpha(1f));
    }

    /// <summary>
    /// Layers the colour in order: slab, joint, stain, painted lines, sunlight and finally the pool
    /// of light. The point's y is the hall's z.
    /// </summary>
    private static Color FloorAt(Vector2 at)
    {
        var noise = new TiledNoise(3);
        var fine = noise.At(at.x * 6f, at.y * 6f);
        // Slabs are 2.4 units wide, and the added half centres one on the turntable. A joint thus
        // runs at x = 1.2, where 1.2 / 2.4 + 0.5 = 1.
        var (x, y) = (at.x / 2.4f + 0.5f, at.y / 2.4f + 0.5f);
        var joint = MathF.Min(MathF.Abs(x - MathF.Round(x)), MathF.Abs(y - MathF.Round(y)));
        // Rounding down gives all points of a slab the same noise sample and hence one base shade;
        // the fine noise adds grain.
        var color = Solids.Shade(Floor, 0.9f + 0.14f * noise.At(MathF.Floor(x) * 3.1f, MathF.Floor(y) * 2.3f) + (fine - 0.5f) * 0.06f);
        if (joint < 0.012f)
            color = Solids.Shade(color, 0.6f);

        // Stains begin where the noise exceeds 0.62 and are complete at 0.82, where they darken
        // the floor by 30 percent.
        var stain = MathOperations.Clamp01((noise.At(at.x * 0.5f + 20f, at.y * 0.5f) - 0.62f) * 5f);
        color = Solids.Shade(color, 1f - stain * 0.3f);

        // Paint is whole where the fine noise is at least a sixth and wears thin below that.
        var worn = MathOperations.Clamp01(fine * 6f);
        // A ring of radius 4.3 around the turntable; from there, two lines at x = -2.1 and 2.1
        // lead to the door.
        color = Color.Lerp(color, Marking, Line(MathF.Abs(at.Length - 4.3f)) * worn);
        if (at.y > 4.3f)
            color = Color.Lerp(color, Marking, Line(MathF.Abs(MathF.Abs(at.x) - 2.1f)) * worn);

        // Sunlight grows from z = 3 to full strength at the door. Its edge is soft over one unit
        // and spreads inwards: at the door it fades between 3.6 and 4.6 from the middle, at z = 3
        // between 4.56 and 5.56.
        var sunlit = MathOperations.Clamp01((at.y - 3f) / 8f) * MathOperations.Clamp01(4.6f + (Back - at.y) * 0.12f - MathF.Abs(at.x));
        color = Color.Lerp(color, Color.Hex("#F0A860"), 0.6f * sunlit);
        return Solids.Shade(color, PoolAt(new Vector3(at.x, 0f, at.y)) * 1.05f);
    }

    /// <summary>Returns the paint coverage at a distance from a line's centre, antialiased over one texel.</summary>
    private static float Line(float distance) => MathOperations.Clamp01((0.09f - distance) / 0.05f + 0.5f);

    private static void Walls(MeshBuilder hall)
    {
        // Post repeats this height as a literal, so change both together.
        const float height = 7f;
        for (var x = -11.6f; x < 12f; x += 2.9f) // the middle three panels hold the door
        {
            // Panel centres lie 2.9 apart, so this picks -2.9, 0 and 2.9: an opening from -4.35 to
            // 4.35, with plates only above 5. Each other panel gets a post on its edge nearest the
            // door, and the innermost two frame the opening.
            var isDoor = MathF.Abs(x) < 4f;
            Plates(hall, new Vector3(x - 1.45f, isDoor ? 5f : 0f, Back), new Vector3(x + 1.45f, height, Back + 0.3f));
            if (!isDoor)
                Post(hall, x - MathF.CopySign(1.45f, x));
        }

        hall.Loft(Slat, DoorOpening - 0.16f, DoorOpening + 0.02f, Marking, 0.03f);
        // Four slats, starting at 2.9, 3.4, 3.9 and 4.4. The last ends at 4.9, behind the lintel
        // that spans 4.5 to 5.
        for (var y = DoorOpening; y < 4.5f; y += 0.5f)
            hall.Loft(Slat, y, y + 0.5f, Wall, 0.07f);

        hall.Box(new Vector3(-4.5f, 4.5f, Back - 0.26f), new Vector3(4.5f, 5f, Back + 0.2f), Marking, 0.06f);
        for (var x = -13f; x < 13f; x += 2.6f) // behind the camera
        {
            Plates(hall, new Vector3(x, 0f, -Back - 0.3f), new Vector3(x + 2.6f, height, -Back));
            hall.Box(new Vector3(x - 0.17f, 0f, -Back - 0.1f), new Vector3(x + 0.17f, height, -Back + 0.3f), Beam, 0.06f, 0.06f);
        }

        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The last panel starts at 11.4 and runs past the back wall, which closes the corner.
            for (var near = -Back; near < 12f; near += 2.8f)
            {
                Plates(hall, new Vector3(side * Side - 0.15f, 0f, near), new Vector3(side * Side + 0.15f, height, near + 2.8f));
                hall.Box(
                    new Vector3(side * (Side - 0.15f) - 0.2f, 0f, near - 0.17f),
                    new Vector3(side * (Side - 0.15f) + 0.2f, height, near + 0.17f), Beam,
                    0.06f, 0.06f);
            }
        }
    }

    private static void Post(MeshBuilder hall, float x) =>
        hall.Box(new Vector3(x - 0.17f, 0f, Back - 0.3f), new Vector3(x + 0.17f, 7f, Back + 0.1f), Beam, 0.06f, 0.06f);

    /// <summary>Adds a wall panel, subdivided because the lighting is baked per vertex.</summary>
    private static void Plates(MeshBuilder hall, Vector3 min, Vector3 max)
    {
        const float plate = 1.16f;
        // Plates are 1.12 high with a groove of 0.04. The margin of 0.1 prevents a sliver: a wall
        // of 7 gets six plates up to 6.92, not a seventh from 6.96.
        for (var bottom = min.y; bottom < max.y - 0.1f; bottom += plate)
        {
            var top = MathF.Min(bottom + plate - 0.04f, max.y);
            hall.Box(new Vector3(min.x, bottom, min.z), new Vector3(max.x, top, max.z), Wall, 0.04f);
        }
    }

    /// <summary>Builds the profile of a roller-door slat, with extra vertices along its front to catch each lamp's light.</summary>
    private static Outline BuildSlat()
    {
        const int pieces = 18;
        const float half = 4.3f;
        // Goes along the back from right to left, then along the front from left to right, so the
        // outline does not cross itself.
        var corners = new List<Vector2> { new(half, Back + 0.2f), new(-half, Back + 0.2f) };
        for (var i = 0; i <= pieces; i++)
            corners.Add(new Vector2(half * (2f * i / pieces - 1f), Back + 0.02f));

        return new Outline([.. corners]);
    }

    /// <summary>
    /// Everything added here casts shadows, because this builder is what the shade baker receives.
    /// Each placement applies within its using block, so positions are relative to the hall.
    /// </summary>
    private static void Furnish(MeshBuilder hall)
    {
        using (hall.At(new Vector3(-6.6f, 0f, 6.3f)))
            PropModels.Crates(hall, 3);

        using (hall.At(new Vector3(-8.4f, 0f, 4.6f)))
            PropModels.Barrels(hall, 4);

        using (hall.At(new Vector3(-8.9f, 0f, 6.9f)))
            PropModels.Tyres(hall, 5);

        using (hall.At(new Vector3(8.9f, 0f, 4.2f), Quaternion.Euler(0f, 60f, 0f)))
            PropModels.Crates(hall, 8);

        using (hall.At(new Vector3(7.2f, 0f, 6.9f)))
            Shelf(hall);

        using (hall.At(new Vector3(-5.2f, 0f, 1.6f), Quaternion.Euler(0f, -64f, 0f)))
            ToolTrolley(hall);

        using (hall.At(new Vector3(5.6f, 0f, 3.6f), Quaternion.Euler(0f, 40f, 0f)))
            PropModels.Tyres(hall, 9);
    }

    /// <summary>Adds the lamps. They are emissive, so they are added after the lighting has been baked.</summary>
    private static void HangLamps(MeshBuilder hall)
    {
        var (down, steel, light) = (new Vector3(0f, -1f, 0f), Solids.Shade(Beam, 0.6f), Color.Hex("#FFF0CF"));
        foreach (var x in Lamps)
        {
            // The shade is 0.62 tall, so starting that much higher puts its rim exactly at
            // LampHeight.
            var top = new Vector3(x, LampHeight + 0.62f, Back - 1f);
            hall.Tube(top + Vector3.Up * 4f, top, 0.03f, 5, steel);
            hall.Turned(top, down, [(0f, 0.14f), (0.3f, 0.2f), (0.62f, 0.62f)], 12, steel);
            // The glowing part reaches 0.7 below the top and so shows 0.08 beneath the shade.
            hall.Turned(top + down * 0.5f, down, [(0f, 0.3f), (0.14f, 0.52f), (0.2f, 0.4f)], 12, light);
        }
    }

    private static void Shelf(MeshBuilder hall)
    {
        var uneven = new SeededRandom(6);
        // A fixed seed keeps the shelf the same in each run. Colours and heights draw from one
        // sequence, so an extra draw changes all items after it.
        for (var level = 0; level < 3; level++)
        {
            hall.Box(new Vector3(-1.5f, 0.5f + level * 1f, -0.4f), new Vector3(1.5f, 0.58f + level * 1f, 0.4f), SceneryColors.Rust, 0.02f);
            // Four items per board, each 0.5 wide with a gap of 0.12. At up to 0.65 tall, they
            // stay clear of the board above.
            for (var x = -1.2f; x < 1.2f; x += 0.62f)
            {
                var color = uneven.Pick(
                    SceneryColors.Teal, SceneryColors.Ochre, SceneryColors.Plank, SceneryColors.Red, SceneryColors.Concrete);
                hall.Box(
                    new Vector3(x, 0.58f + level, -0.28f), new Vector3(x + 0.5f, 0.58f + level + uneven.Next(0.3f, 0.65f), 0.28f), color,
                    0.04f, 0.03f);
            }
        }

        foreach (var x in (ReadOnlySpan<float>)[-1.5f, 1.42f])
            hall.Box(new Vector3(x, 0f, -0.4f), new Vector3(x + 0.08f, 3.3f, 0.4f), SceneryColors.Rust, 0.02f);
    }

    private static void ToolTrolley(MeshBuilder hall)
    {
        hall.Box(new Vector3(-0.6f, 0.14f, -0.36f), new Vector3(0.6f, 1.06f, 0.36f), SceneryColors.Red, 0.06f, 0.06f);
        // Drawer fronts stand out 0.05 from the body and sink 0.02 into it, so no gap shows behind
        // them.
        for (var i = 0; i < 4; i++)
            hall.Box(
                new Vector3(-0.52f, 0.22f + i * 0.2f, -0.41f), new Vector3(0.52f, 0.38f + i * 0.2f, -0.34f),
                    Solids.Shade(SceneryColors.Red, 0.82f),
                0.03f);

        hall.Tube(new Vector3(-0.3f, 1.06f, 0f), new Vector3(-0.3f, 1.42f, 0f), 0.1f, 8, SceneryColors.Ochre);
        hall.Box(new Vector3(0f, 1.04f, -0.2f), new Vector3(0.42f, 1.16f, 0.14f), SceneryColors.Iron, 0.03f);
    }

    /// <summary>
    /// Shared by all calls of Build, so its meshes and texture must not be changed or released
    /// along with one visit's scene.
    /// </summary>
    private sealed record BakedHall(Mesh Floor, Texture FloorTexture, Mesh Hall, Mesh Table, Mesh Beams, Mesh TableTop, Mesh Outside);
}
