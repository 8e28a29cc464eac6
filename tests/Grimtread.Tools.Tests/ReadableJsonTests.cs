/*
 * Checks the layout that ReadableJson.Write gives to JSON, and that parsing its output yields the
 * same data. The first test uses a small text that is already laid out as expected, the second
 * uses files of the content tree.
 */
using Grimtread.Tools.Files;
using Newtonsoft.Json.Linq;

namespace Grimtread.Tools.Tests;

public sealed class ReadableJsonTests
{
    [Fact]
    public void Small_values_share_lines_and_long_lists_have_one_for_each_entry()
    {
        // Serves as input and as expected output: parsing drops the white space, so the writer has
        // to rebuild each line break. The blank line at the end stands for the final line break.
        const string text = """
            {
              "name": "yard", "size": { "x": 1.5, "y": -20 },
              "points": [
                { "x": 1, "y": 2, "angle": 90 },
                { "x": 11111111111111, "y": 22222222222222, "angle": 90 },
                { "x": 11111111111111, "y": 22222222222222, "angle": 180, "title": "[a \"b\"]" }
              ],
              "empty": []
            }

            """;
        Assert.Equal(text, ReadableJson.Write(JObject.Parse(text)), ignoreLineEndingDifferences: true);
    }

    [Theory]
    [InlineData("map.json")]
    [InlineData("language/ua.json")]
    public void Formatted_JSON_round_trips(string file)
    {
        Assert.True(ContentTree.Use());
        var content = ContentTree.Read(ContentTree.ConfigPath(file));
        Assert.True(JToken.DeepEquals(content, JObject.Parse(ReadableJson.Write(content))));
    }
}
