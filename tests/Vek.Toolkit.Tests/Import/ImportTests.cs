/*
 * Checks the path from CSV sheets to JSON configuration files and, for texts, back again. Write
 * puts sheets into a temporary folder, Import loads them all and runs ConfigParser, and the tests
 * compare the resulting Output file or the captured log. The private classes at the end are the
 * import targets: a JsonType name selects the class, and JsonProperty names decide which cells fit
 * which members. Bad cells in object sheets are logged or passed over, whereas faulty text sheets
 * throw.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Testing;
using Vek.Toolkit.Unplaced.Import;

namespace Vek.Toolkit.Tests.Import;

public sealed class ImportTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sheets-").FullName;
    private readonly LogCapture _log = new();

    /// <summary>
    /// None is 0, so a cell left empty comes out as 0 in the JSON, and Thick as 2.
    /// </summary>
    private enum Armour
    {
        Thick = 2,
        None = 0,
    }

    private string Output => Path.Combine(_folder, "config.json");

    public void Dispose()
    {
        _log.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_CSV_folder_yields_its_sheets_including_quoted_and_multiline_cells()
    {
        // A title that begins with an asterisk is left out when all sheets are loaded.
        Write("*old", "left,out");
        // The quoted cell holds doubled quotes, a comma and a line break, none of which may end
        // it. The last row has one cell and is not padded to the header's width.
        Write("texts", "key,en\r\nquote,\"Say \"\"hi\"\", twice\nand go\"\r\nshort\r\n");
        Write("vehicles", "key");

        var sheets = new CsvFolder(_folder).LoadAllSheets().ToList();

        Assert.Equal(["texts", "vehicles"], sheets.Select(sheet => sheet.SheetTitle));
        Assert.Equal([["key", "en"], ["quote", "Say \"hi\", twice\nand go"], ["short"]], sheets[0].SheetData);
        // A title that leads out of the folder is refused instead of being read.
        Assert.Throws<ArgumentException>(() => new CsvFolder(_folder).LoadSheet("../secrets"));
    }

    [Fact]
    public void Imported_objects_are_merged_into_the_existing_file()
    {
        File.WriteAllText(Output, """{"default_config":"tank_1","data":{"tank_1":{"speed":3.0,"hp":100}}}""");
        // The third cells lie beyond the header, so they carry their own member name as
        // name:value. "armor" has no value and is reported, with rows and columns counted from 0,
        // while the rest of its row is still imported.
        Write("vehicles", "key,speed\ntank_1,5,armor:10\ntank_2,7,armor");

        Import("vehicles", "test_vehicle", ParserType.MultipleItems, ParseMode.AppendToExistingConfig);

        // hp is no member of Vehicle and survives only because the merge works on the existing
        // JSON. speed is overwritten, 3 to 5.
        AssertJson(
            """{"default_config":"tank_1","data":{"tank_1":{"speed":5.0,"hp":100,"armor":10.0},"tank_2":{"speed":7.0}}}""",
            File.ReadAllText(Output));
        Assert.Contains("Override values for tank_1", _log.Lines);
        Assert.Equal(["[Error] Wrong format for dynamic type in row 2 column 2"], _log.Errors);
    }

    [Fact]
    public void Rows_may_each_name_a_class_of_their_own()
    {
        // The __type cell overrides the class passed to Import, here for the crate. Empty cells
        // write no property, so t has no label and c no speed. The header Label finds the member
        // "[label]", and the sheet "all" is found as "ALL".
        Write("all", "key,__type,speed,Label\nt,test_vehicle,5,\nc,test_crate,,wood");

        Import("ALL", "test_vehicle", ParserType.MultipleItems, ParseMode.MakeNewConfig);

        AssertJson(
            """{"default_config":null,"data":{"t":{"__type":"test_vehicle","speed":5.0},"c":{"__type":"test_crate","[label]":"wood"}}}""",
            File.ReadAllText(Output));
    }

    [Fact]
    public void A_single_object_takes_each_kind_of_cell()
    {
        // Each row is a member name and its value. {1 2 3} has one number too many for a Vector2,
        // so WrongPlace keeps its initial (9, 9); the list reads numbers where it can and
        // otherwise keeps text.
        Write(
            "one",
            "speed,1.5\nwheel_place,{1.5 2}\narmour,thick\nname,Fox\nseats,3\nis_heavy,TRUE\nwrong_place,{1 2 3}\nmixed,[1;2.5;abc]");

        Import("one", "test_vehicle", ParserType.SingleItem, ParseMode.MakeNewConfig);

        var config = JsonConvert.DeserializeObject<Vehicle>(File.ReadAllText(Output), JsonSettings.AutoSettings)!;
        Assert.Equal((1.5f, new Vector2(1.5f, 2), Armour.Thick), (config.Speed, config.WheelPlace, config.Armour));
        Assert.Equal(("Fox", 3, true, new Vector2(9, 9)), (config.Name, config.Seats, config.IsHeavy, config.WrongPlace));
        Assert.Equal([1.0, 2.5, "abc"], config.Mixed);
    }

    [Fact]
    public void The_game_configuration_is_put_together_from_many_sheets()
    {
        // A name in the first column opens a member of the garage, and rows with an empty first
        // cell continue it. The list has its column names one row below, the single object on the
        // same row. The sheet without rows adds nothing.
        var text = new GameConfigParser().SheetsToString(
        [
            new SheetItem("game_test_garage", CsvFolder.Parse("vehicles,\n,speed,armour\n,5,\n,6,Thick\nfirst,label\n,wood")),
            new SheetItem("notes", []),
        ], "test_game", null, null);

        // The names after the JSON are Vehicle members without a column in the sheet; they are
        // written with default values and left out of the comparison.
        AssertJson(
            """{"data":{"garage":{"vehicles":[{"speed":5.0,"armour":0},{"speed":6.0,"armour":2}],"first":{"[label]":"wood"}}}}""",
            text!,
            "armor", "wheel_place", "wrong_place", "name", "seats", "is_heavy", "mixed");
    }

    [Fact]
    public void Texts_of_all_sheets_are_imported_into_a_language_file_and_exported_again()
    {
        // The header EN matches "en" regardless of case. A text key is made of sheet title and row
        // key, so "battle" and "win" give "[battle_win]"; doubled braces in a row key become
        // single ones.
        Write("battle", "key,EN,ru\nwin,Victory,Победа");
        Write("ui", "key,en,ru\nplay,Play,Играть\npoint_{{0}},Point {0},Точка {0}");

        Import(null, "en", ParserType.Localization, ParseMode.MakeNewConfig);
        AssertJson("""{"data":{"[battle_win]":"Victory","[ui_play]":"Play","[ui_point_{0}]":"Point {0}"}}""", File.ReadAllText(Output));

        // A language without a column is logged as an error and does not throw.
        Import(null, "de", ParserType.Localization, ParseMode.MakeNewConfig);
        Assert.Equal(["[Error] no language for type de"], _log.Errors);

        // The way back splits the key at the sheet title: "[ui_new]" becomes the row "new" in
        // sheet "ui", with no Russian cell. The Russian column stays as it was, and Single holds
        // only because the battle sheet, which has no changes, is not returned.
        File.WriteAllText(Output, """{"data":{"[ui_play]":"Go","[ui_point_{0}]":"Spot {0}","[ui_new]":"New"}}""");
        var updated = SheetUpdater.Update(new CsvFolder(_folder).LoadAllSheets(), "en", null, ParserType.Localization, Output).Single();
        Assert.Equal("ui", updated.SheetTitle);
        Assert.Equal(
            [["key", "en", "ru"], ["play", "Go", "Играть"], ["point_{{0}}", "Spot {0}", "Точка {0}"], ["new", "New"]],
            updated.SheetData);
    }

    /// <summary>
    /// The four sheets fail for a repeated key, a cell beyond the header, an unpaired brace in a
    /// key and an empty row.
    /// </summary>
    [Theory]
    [InlineData("key,en\nplay,Play\nplay,Again")]
    [InlineData("key,en\nplay,Play,Spiel")]
    [InlineData("key,en\nplay{,Play")]
    [InlineData("key,en\n\nplay,Play")]
    public void A_faulty_sheet_of_texts_stops_the_import_before_anything_is_written(string sheet)
    {
        Write("ui", sheet);
        Assert.Throws<FormatException>(() => Import(null, "en", ParserType.Localization, ParseMode.MakeNewConfig));
        Assert.False(File.Exists(Output));
    }

    /// <summary>
    /// Parsers answer null for a cell they cannot take and the first other answer wins, so their
    /// order in TypeParsers matters.
    /// </summary>
    [Theory]
    [InlineData("1,5", typeof(float), null)] // not 15
    [InlineData("1.5", typeof(float), 1.5f)]
    [InlineData("Plain", typeof(Named), Named.Plain)]
    [InlineData("renamed", typeof(Named), Named.WithJsonName)]
    public void A_cell_parses_to_its_value_or_to_null(string cell, Type type, object? expected) =>
        Assert.Equal(
            expected, ConfigParser.TypeParsers.Select(parser => parser.Convert(cell, type)).FirstOrDefault(value => value != null));

    [Fact]
    public void A_mission_is_described_by_its_objective_and_the_set_of_its_conditions()
    {
        // Conditions are given as one flags value but asked for as a list. The list's order is
        // irrelevant, yet the set must match in full: System alone finds nothing and gives an
        // empty text, as does an objective without an entry.
        var labels = new MissionLabelConfigurator<DayOfWeek, FileAttributes>
        {
            MissionLabelRoots = [new(DayOfWeek.Monday, [new(FileAttributes.Hidden | FileAttributes.System, "[all]", "[one]")])],
        };

        Assert.Equal("[one]", labels.GetLabel(DayOfWeek.Monday, [FileAttributes.System, FileAttributes.Hidden], isGlobal: false));
        Assert.Equal("", labels.GetLabel(DayOfWeek.Monday, [FileAttributes.System], isGlobal: true));
        Assert.Equal("", labels.GetLabel(DayOfWeek.Friday, [], isGlobal: true));
    }

    private static void AssertJson(string expected, string actual, params string[] leftOut)
    {
        var json = JObject.Parse(actual);
        // ToList is needed because removing a property while walking the tree would disturb the
        // enumeration.
        foreach (var property in json.Descendants().OfType<JProperty>().Where(property => leftOut.Contains(property.Name)).ToList())
            property.Remove();

        // Both sides are compared as formatted text, so the order of properties counts as well.
        Assert.Equal(JObject.Parse(expected).ToString(), json.ToString());
    }

    private void Write(string title, string csv) => File.WriteAllText(Path.Combine(_folder, title + ".csv"), csv);

    /// <summary>
    /// A null sheet name imports all loaded sheets; otherwise only the named one is taken.
    /// </summary>
    private void Import(string? sheet, string type, ParserType parser, ParseMode mode) =>
        ConfigParser.Parse(new CsvFolder(_folder).LoadAllSheets(), sheet, type, Output, parser, mode);

    [JsonType("test_vehicle")]
    private sealed class Vehicle
    {
        [JsonProperty("speed")]
        public float Speed { get; set; }

        [JsonProperty("armor")]
        public float Armor { get; set; }

        [JsonProperty("wheel_place")]
        public Vector2 WheelPlace { get; set; }

        /// <summary>
        /// The initial value makes a cell that was not understood visible, since a zero vector
        /// would look like a default.
        /// </summary>
        [JsonProperty("wrong_place")]
        public Vector2 WrongPlace = new(9, 9);

        [JsonProperty("armour")]
        public Armour Armour { get; set; }

        [JsonProperty("name")]
        public string? Name { get; set; }

        [JsonProperty("seats")]
        public int Seats { get; set; }

        [JsonProperty("is_heavy")]
        public bool IsHeavy { get; set; }

        [JsonProperty("mixed")]
        public List<object>? Mixed { get; set; }
    }

    [JsonType("test_crate")]
    private sealed class Crate
    {
        [JsonProperty("[label]")]
        public string? Label { get; set; }
    }

    [JsonType("test_garage")]
    private sealed class Garage
    {
        [JsonProperty("vehicles")]
        public List<Vehicle> Vehicles = [];

        [JsonProperty("first")]
        public Crate? First { get; set; }
    }

    [JsonType("test_game")]
    private sealed class Game
    {
        [JsonProperty("garage")]
        public Garage? Garage { get; set; }
    }

    [Newtonsoft.Json.JsonConverter(typeof(EnumNameConverter))]
    public enum Named
    {
        Plain,

        /// <summary>
        /// The cell text "renamed" has to match this value, not the name of the enum member.
        /// </summary>
        [System.Runtime.Serialization.EnumMember(Value = "renamed")]
        WithJsonName,
    }
}
