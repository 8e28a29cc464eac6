/*
 * Checks that the map tools save, move, refuse and paint as expected, and that a refused command
 * leaves the files alone. The constructor copies the content to a temporary folder and points the
 * static content root at it, so commands and editors write there, and Dispose puts the root back
 * before it deletes the copy. Most tests read the files before and after a command and compare the
 * texts.
 */
using System.Text.RegularExpressions;
using Grimtread.Model.Maps;
using Grimtread.Tools.Authoring;
using Grimtread.Tools.Authoring.Markers;
using Grimtread.Tools.Authoring.Painting;
using Grimtread.Tools.Files;
using Newtonsoft.Json.Linq;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Tools.Tests;

/// <summary>Runs the authoring commands on a copy of the shipped content.</summary>
public sealed class AuthoringTests : IDisposable
{
    private const string Sectors = "map_control_sectors_01";

    /// <summary>
    /// Read before the constructor changes the root, and needed again to restore it.
    /// </summary>
    private readonly string _shipped = ContentFiles.Root;
    private readonly DirectoryInfo _copy = Directory.CreateTempSubdirectory("grimtread-test-");

    public AuthoringTests()
    {
        foreach (var file in Directory.EnumerateFiles(_shipped, "*", SearchOption.AllDirectories))
        {
            var target = new FileInfo(Path.Combine(_copy.FullName, Path.GetRelativePath(_shipped, file)));
            target.Directory!.Create();
            File.Copy(file, target.FullName);
        }

        ContentFiles.Root = _copy.FullName;
    }

    public void Dispose()
    {
        ContentFiles.Root = _shipped;
        _copy.Delete(recursive: true);
    }

    [Fact]
    public void Every_shipped_map_is_saved_as_the_same_bytes()
    {
        var before = ReadFiles();

        Assert.Equal(0, Commands.Run(["save"]));

        Assert.Equal(before, ReadFiles());
    }

    [Fact]
    public void A_moved_control_point_keeps_its_id_and_its_times()
    {
        var files = new MapFiles();
        using (var editor = files.Open(MapConfig.Identifier.ControlSectors01))
        {
            editor.MapTool.Object.AllInChildren<ControlPointGizmo>()[1].Transform.Position = new Vector3(3f, 0f, -4f);
            // Apply takes the changes over from the editor while it is still open; the file
            // changes only with Write.
            files.Apply(editor);
        }

        files.Write();

        var saved = Commands.ReadMaps()[Sectors].ControlPoints![1];
        // The position on the ground is saved as x and z, so (3, 0, -4) becomes (3, -4). The id
        // and the 3000 were not touched and have to survive the move.
        Assert.Equal((1, new Vector2(3f, -4f), 3000L), (saved.Id, saved.Position, saved.ReturnSleepTime));
    }

    /// <summary>
    /// Paths count from 0 and the names in the messages from 1, so spawn_points[2] is reported as
    /// number 3. Giving control_points[1] the id 0 makes it collide with the first point, and both
    /// are named.
    /// </summary>
    [Theory]
    [InlineData("spawn_points[2].x", 500, "SpawnPoint_chest_booster_3 at")]
    [InlineData("control_points[1].id", 0, "ControlPoint_chest_booster_1 and ControlPoint_chest_booster_2 share the id 0")]
    public void A_wrong_point_is_refused_by_name_and_the_files_stay(string path, int value, string fault)
    {
        var file = ContentTree.Read(MapTool.MapsPath);
        ((JValue)file["data"]![Sectors]!.SelectToken(path)!).Value = value;
        File.WriteAllText(MapTool.MapsPath, file.ToString()); // not in the tool's layout, so any rewrite would show
        var before = ReadFiles();

        Assert.Equal(1, Commands.Run(["save"]));

        Assert.Equal(before, ReadFiles());
        // The command only returns 1, so the wording is checked through an editor on the same
        // files, which has to find this one fault and no other.
        using var editor = new MapFiles().Open(MapConfig.Identifier.ControlSectors01);
        Assert.Contains(fault, Assert.Single(editor.FindFaults()));
    }

    [Theory]
    [InlineData("Configs/0/map.json", "navigation")]
    [InlineData("Configs/0/map.json", "check")]
    [InlineData("Configs/0/vehicle.json", "tutorial")]
    [InlineData("Configs/0/navi.json", "save")]
    [InlineData("maps/scene_map_02.json", "mirror", Sectors, "map_control_sectors_02")]
    [InlineData("maps/themes.json", "draw", Sectors)]
    public void A_typing_error_is_named_with_its_file_and_nothing_is_written(string file, params string[] command)
    {
        var path = Path.Combine(_copy.FullName, file);
        var text = File.ReadAllText(path);
        // Two slips of the keyboard: the first comma at the end of a line is lost, which breaks
        // the syntax, or the first number becomes the text "1o", which is valid JSON of the wrong
        // type. Each is made in the original text, so a file never has both.
        foreach (var (right, wrong) in new[] { (@",\s*\n", "\n"), (@": -?\d[\d.]*", ": \"1o\"") })
        {
            File.WriteAllText(path, new Regex(right).Replace(text, wrong, count: 1));
            // Read after the error was written, and from all JSON files, since the commands differ
            // in what they would write.
            var before = ReadAll();
            Assert.StartsWith($"{path}: ", Assert.Throws<InvalidDataException>(() => Commands.Run(command)).Message);
            Assert.Equal(before, ReadAll());
        }

        Dictionary<string, string> ReadAll() =>
            Directory.EnumerateFiles(_copy.FullName, "*.json", SearchOption.AllDirectories).ToDictionary(name => name, File.ReadAllText);
    }

    /// <summary>
    /// The colour goes from 1 to 0.2 over a distance of 2, so at 1 it is 1 - 0.8 * 1 / 2 = 0.6 and
    /// at 2 it is 0.2. Beyond that the white stays as it was, and does not keep the end value.
    /// </summary>
    [Theory]
    [InlineData(1f, 0.6f)]
    [InlineData(2f, 0.2f)]
    [InlineData(2.1f, 1f)] // out of reach
    public void A_gradient_darkens_by_the_distance_along_its_axis(float height, float red)
    {
        using var host = new HeadlessHost();
        var modifier = new SceneObject("shade").Add(new MeshPaintModifier
        {
            ModifierType = MeshPaintModifier.Type.Gradient, Axis = MeshPaintModifier.GradientAxis.Y, FromValue = 1f, ToValue = 0.2f,
            Distance = 2f,
        });
        var color = Color.White;

        // The point lies below the origin and far off in x: only the distance along y may count,
        // whatever its sign.
        modifier.Modify(ref color, new Vector3(50f, -height, 0f));

        Assert.Equal(red, color.R, 0.001f);
    }

    private static string[] ReadFiles() => [File.ReadAllText(MapTool.MapsPath), File.ReadAllText(NavigationTool.NavPath)];
}
