/*
 * Converts nested tables to Base64 and to JSON and back, and checks the size limit and how the
 * JSON converter treats values that are not table texts.
 */
using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Vek.Network.Tests;

public class DataTableConverterTests
{
    [Fact]
    public void Large_tables_survive_and_too_large_ones_are_refused()
    {
        var table = new DataTable { ["text"] = new string('x', 10_000), [7] = new DataTable { [true] = 1.5f } };
        Assert.Equal(table, DataTableConverter.FromBase64(DataTableConverter.ToBase64(table)));
        Assert.Equal("AAA=", DataTableConverter.ToBase64(null));

        table["more"] = new string('x', 262_144);
        Assert.Throws<InvalidOperationException>(() => DataTableConverter.ToByteArray(table));
    }

    [Fact]
    public void JSON_holds_a_table_as_one_text()
    {
        var converter = new DataTableJsonConverter();
        var text = JsonConvert.SerializeObject(new DataTable { ["k"] = true }, converter);
        Assert.Equal("\"AQADAAgBawIAAQE=\"", text);

        var read = JsonConvert.DeserializeObject<Dictionary<string, DataTable>>(
            $$"""{"a": {{text}}, "b": {"k": [1, 2]}, "c": 7, "d": {{text}}}""", converter)!;
        // The object under "b" and the number under "c" become empty tables. "d" still yields its
        // entry, so the converter consumes exactly the value it rejects.
        Assert.Equal([1, 0, 0, 1], read.Values.Select(table => table.Count));
    }
}
