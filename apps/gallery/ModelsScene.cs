/*
 * Lines up every vehicle model in three rows under one camera, with four camouflage skins taking
 * turns. BuildTable makes the camera and ground, and Slot gives each index its place, both public
 * so that the same table can be used elsewhere. The number of columns follows from the number of
 * models and also sets the camera's distance.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Grimtread.Client.Art.Vehicles;

namespace Grimtread.Gallery;

public sealed class ModelsScene : GalleryScene
{
    private const int Rows = 3;

    /// <summary>
    /// Division rounded up, so that a partly filled row still gets its columns: 10 vehicles give
    /// (10 + 2) / 3 = 4.
    /// </summary>
    private static readonly int Columns = (VehicleModels.Identifiers.Count + Rows - 1) / Rows;

    public override string Name => "models";

    public override string Summary => "Every vehicle on one table";

    /// <summary>The position of a vehicle on the table.</summary>
    public static Vector3 Slot(int index) => new((index % Columns - (Columns - 1) / 2f) * 4.8f, 0f, 5.8f - index / Columns * 6f);

    public static void BuildTable()
    {
        var camera = new SceneObject("camera").Add(new Camera { Background = Color.Hex("#B9A689"), FieldOfView = 24f });
        // The camera moves away in proportion to the columns; with 4 it stands 24 up and 15 back.
        camera.Transform.Position = new Vector3(0f, 6f, -3.75f) * Columns;
        camera.Transform.LookAt(new Vector3(0f, 0f, -0.3f));
        var table = new MeshBuilder();
        table.Sheet(Outline.Rectangle(-40f, -20f, 40f, 40f), 0f, Color.Hex("#C9A877"));
        new SceneObject("table").Add(new MeshRenderer { Mesh = table.Build("table"), SharedMaterial = new Material("solid") });
    }

    public override void Build()
    {
        BuildTable();
        var skins = new[]
        {
            Skin.Camouflage("olive", Color.Hex("#8E9C62"), Color.Hex("#7A8952"), Color.Hex("#A5A874"), 1),
            Skin.Camouflage("sand", Color.Hex("#D8A860"), Color.Hex("#C08D4A"), Color.Hex("#E6C183"), 2),
            Skin.Camouflage("slate", Color.Hex("#7D93A8"), Color.Hex("#687D92"), Color.Hex("#9BB0BF"), 3),
            Skin.Camouflage("rust", Color.Hex("#C06A4E"), Color.Hex("#A5563E"), Color.Hex("#D98B68"), 4),
        };
        for (var i = 0; i < VehicleModels.Identifiers.Count; i++)
        {
            var view = VehicleView.Create(VehicleModels.Get(VehicleModels.Identifiers[i]), skins[i % skins.Length]);
            // With 4 columns, index 5 is column 1 of row 1, which Slot puts at x = -2.4 and z =
            // -0.2.
            view.Transform.Position = Slot(i);
            view.Transform.Rotation = Quaternion.Euler(0f, 150f, 0f);
            // This turn is relative to the hull, so the turret stands slightly off its line.
            view.Turret.LocalRotation = Quaternion.Euler(0f, 15f, 0f);
            view.Object.Add(new GroundShadow { Size = view.Model.Size, Height = 1.3f });
        }
    }
}
