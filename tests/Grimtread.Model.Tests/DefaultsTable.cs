using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Vek.Core.Json;

namespace Grimtread.Model.Tests;

/// <summary>
/// Compares a freshly made configuration model with a table typed by hand: a line for each member with its name, its key in the
/// file and its default as JSON. Keys that are missing, too many, misspelled or tied to the wrong member all show.
/// </summary>
internal static class DefaultsTable
{
    public static void AssertEqual(object model, string table)
    {
        var serializer = JsonSerializer.Create(JsonSettings.AutoSettings);
        var contract = (JsonObjectContract)serializer.ContractResolver.ResolveContract(model.GetType());
        var text = JObject.FromObject(model, serializer);
        var actual = contract.Properties.Where(member => !member.Ignored)
            .Select(member => $"{member.UnderlyingName} {member.PropertyName} {Plain(text[member.PropertyName!]!)}");
        var expected = table.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(line => line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            .Select(line => $"{line[0]} {line[1]} {Plain(JToken.Parse(line[2]))}");

        Assert.Equal(expected.Order(), actual.Order());
    }

    /// <summary>One spelling for 8 and 8.0.</summary>
    private static string Plain(JToken value)
    {
        foreach (var number in value.SelectTokens("$..*").Prepend(value).OfType<JValue>().Where(v => v.Type == JTokenType.Integer).ToList())
            number.Value = Convert.ToDouble(number.Value);

        return value.ToString(Formatting.None);
    }
}
