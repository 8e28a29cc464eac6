/*
 * Tests the JSON settings in both directions: how objects are written, and what may be read back.
 * Classes are identified by short registered names, never by their .NET names, and a name must
 * also fit the member it is read into. AutoSettings names a class where it differs from the
 * declared type, ObjectsSettings names objects throughout, and ReadContent takes the name from
 * __type. The private classes at the end supply a case for each rule.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Testing;

namespace Vek.Core.Tests.Json;

public sealed class JsonSettingsTests
{
    [Fact]
    public void A_type_name_is_written_only_when_it_differs_from_the_declared_type()
    {
        var garage = new Garage { Best = new Tank { Armor = 7 }, Owned = { [1] = new Vehicle { Speed = 3 }, [2] = new Tank() } };

        var text = JsonConvert.SerializeObject(garage, JsonSettings.AutoSettings);

        // Best and Owned are declared with Vehicle, so the tanks are named and the plain vehicle
        // is not. The whole text is compared, which makes member order part of the expectation.
        Assert.Equal(
            """{"Best":{"$type":"test_tank","Armor":7,"Speed":1.0},"Owned":"""
            + """{"1":{"Speed":3.0},"2":{"$type":"test_tank","Armor":0,"Speed":1.0}}}""",
            text);
        var read = JsonConvert.DeserializeObject<Garage>(text, JsonSettings.AutoSettings)!;
        Assert.Equal(7, Assert.IsType<Tank>(read.Best).Armor);
        Assert.IsType<Vehicle>(read.Owned[1]);
    }

    [Fact]
    public void Inside_messages_every_object_names_its_class_but_collections_and_vectors_do_not()
    {
        var shot = new Shot { Position = new Vector2(1.5f, -2), Reach = new Range<float>(1, 5), Marks = { ["a"] = [1, 2] } };

        var text = JsonConvert.SerializeObject(shot, JsonSettings.ObjectsSettings);

        // Reach is named although its value has exactly the declared type, unlike with
        // AutoSettings.
        Assert.Equal(
            """{"$type":"test_shot","Position":{"x":1.5,"y":-2.0},"Reach":{"$type":"range","Min":1.0,"Max":5.0},"Marks":{"a":[1,2]}}""",
            text);
        var read = JsonConvert.DeserializeObject<Shot>(text, JsonSettings.ObjectsSettings)!;
        Assert.True(read.Position.IsEqual(shot.Position));
        Assert.Equal(shot.Reach, read.Reach);
        Assert.Equal([1, 2], read.Marks["a"]);
    }

    /// <summary>
    /// The second row gives the full .NET name of Tank, which is registered: even then only its
    /// short name is accepted.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("Vek.Core.Tests.Json.JsonSettingsTests+Tank, Vek.Core.Tests")]
    [InlineData("unheard_of")]
    [InlineData("test_shot")] // registered, but no vehicle
    public void JSON_cannot_name_an_unregistered_or_incompatible_class(string name)
    {
        var text = "{\"Best\":{\"$type\":\"" + name + "\",\"Armor\":7}}";

        Assert.Throws<JsonSerializationException>(() => JsonConvert.DeserializeObject<Garage>(text, JsonSettings.AutoSettings));
        // ReadContent looks for __type, so the key is swapped to send the same name down that
        // path.
        Assert.Throws<JsonSerializationException>(() => JsonSettings.ReadContent<Garage>(text.Replace("$type", "__type")));
    }

    [Fact]
    public void A_class_without_a_short_name_is_refused_when_it_would_have_to_be_named()
    {
        // Best is declared as Vehicle, so a Nameless in it needs a name to be read back, and it
        // has none. Writing must fail rather than lose the class silently.
        var error = Assert.Throws<JsonSerializationException>(
            () => JsonConvert.SerializeObject(new Garage { Best = new Nameless() }, JsonSettings.AutoSettings));

        Assert.Contains(nameof(JsonTypeAttribute), error.Message);
    }

    [Fact]
    public void Plain_collections_keep_their_type_in_object_members()
    {
        var table = new Dictionary<string, object> { ["a"] = new List<int> { 1, 2 }, ["b"] = new Dictionary<string, float> { ["x"] = 1 } };

        var text = JsonConvert.SerializeObject(table, JsonSettings.AutoSettings);

        // The values are declared as object, so their types have to be written. A JSON array has
        // no room for a name, so the list is wrapped in an object with $values; the map takes the
        // name among its entries.
        Assert.Equal("""{"a":{"$type":"list<int>","$values":[1,2]},"b":{"$type":"map<float>","x":1.0}}""", text);
        Assert.Equal(table, JsonConvert.DeserializeObject<Dictionary<string, object>>(text, JsonSettings.AutoSettings));
    }

    [Fact]
    public void Excessive_nesting_is_rejected()
    {
        // Reading this by unlimited recursion would overflow the stack, which ends a .NET process
        // without a catchable exception. A depth limit turns it into an ordinary reader error.
        var text = string.Concat(Enumerable.Repeat("{\"a\":", 100_000));

        Assert.Throws<JsonReaderException>(() => JsonSettings.ReadContent<Dictionary<string, object>>(text));
        Assert.Throws<JsonReaderException>(
            () => JsonConvert.DeserializeObject<Dictionary<string, object>>(text, JsonSettings.ObjectsSettings));
    }

    [Fact]
    public void Content_may_name_a_class_anywhere_in_an_object_and_replaces_constructor_defaults()
    {
        // Here __type follows another member, whereas Json.NET by default expects type names
        // first. Member names match in spite of their lower case.
        var garage = JsonSettings.ReadContent<Garage>(
            """{"best":{"armor":4,"__type":"test_tank","Notes":["2026-05-04T13:00:05Z"]},"owned":{"3":{"__type":"test_tank"}}}""")!;

        var best = Assert.IsType<Tank>(garage.Best);
        Assert.Equal(4, best.Armor);
        // Json.NET by default parses such text as a date and may write it back in another format;
        // the string must arrive unchanged.
        Assert.Equal(["2026-05-04T13:00:05Z"], best.Notes!);
        Assert.Equal([3], garage.Owned.Keys);
    }

    /// <summary>
    /// The rows try the EnumMember name, the C# name in other casing, the number and an unknown
    /// name, which becomes None. The text already includes its JSON quotes.
    /// </summary>
    [Theory]
    [InlineData("\"heavy_tank\"", Kind.Heavy)]
    [InlineData("\"hEAVY\"", Kind.Heavy)]
    [InlineData("2", Kind.Heavy)]
    [InlineData("\"flying\"", Kind.None)]
    public void Enumerations_are_read_from_every_spelling(string text, Kind expected)
    {
        var entry = JsonConvert.DeserializeObject<KindEntry>($$"""{"Named":{{text}},"Numbered":{{text}}}""", JsonSettings.AutoSettings)!;

        // Reading must not depend on the converter attribute: Named has it, Numbered does not.
        Assert.Equal((expected, expected), (entry.Named, entry.Numbered));
    }

    [Fact]
    public void An_unknown_enumeration_value_is_logged_on_one_short_line()
    {
        using var log = new LogCapture();
        var json = JsonConvert.SerializeObject(new { Named = "\n[Error] forged" + new string('x', 1000) });

        JsonConvert.DeserializeObject<KindEntry>(json, JsonSettings.AutoSettings);

        // The value holds 1000 x's, so a limit of 250 proves it was cut. A line without a break
        // proves that the embedded "[Error] forged" cannot pass for a log entry of its own.
        Assert.InRange(Assert.Single(log.Lines, line => !line.Contains('\n')).Length, 100, 250);
    }

    [Fact]
    public void Only_marked_enumerations_are_written_by_name()
    {
        var entry = new KindEntry { Named = Kind.Heavy, Numbered = Kind.Heavy, ByKind = { [Kind.Heavy] = 1 } };

        // Dictionary keys differ from members: ByKind carries no converter, yet its key is written
        // as heavy_tank.
        Assert.Equal(
            """{"Named":"heavy_tank","Numbered":2,"ByKind":{"heavy_tank":1}}""",
            JsonConvert.SerializeObject(entry, JsonSettings.AutoSettings));
    }

    /// <summary>
    /// Must be public, unlike the other helper types, because a public test method takes it as a
    /// parameter.
    /// </summary>
    public enum Kind
    {
        None = 0,

        [EnumMember(Value = "heavy_tank")]
        Heavy = 2,
    }

    private sealed class KindEntry
    {
        [JsonConverter(typeof(EnumNameConverter))]
        public Kind Named;

        public Kind Numbered;

        public Dictionary<Kind, int> ByKind = [];
    }

    /// <summary>
    /// Has no short name, so it can be written with AutoSettings just where the declared type is
    /// Vehicle itself.
    /// </summary>
    private class Vehicle
    {
        public float Speed = 1;
    }

    [JsonType("test_tank")]
    private sealed class Tank : Vehicle
    {
        public int Armor;

        /// <summary>
        /// Leaves Notes out while it is null; otherwise it would show up in the texts expected for
        /// tanks.
        /// </summary>
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
        public List<string>? Notes { get; set; }
    }

    private sealed class Nameless : Vehicle;

    private sealed class Garage
    {
        public Vehicle? Best;
        public Dictionary<int, Vehicle> Owned = [];
    }

    [JsonType("test_shot")]
    private sealed class Shot
    {
        public Vector2 Position;
        public Range<float> Reach;
        public Dictionary<string, int[]> Marks = [];
    }
}
