using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Vek.Core.Json;

namespace Grimtread.Model.Tests;

/// <summary>
/// Compares a freshly made configuration model with a table typed by hand: a line for each member with its name, its key in the
/// file and its default as JSON, or "*" where another test looks at it. Keys that are missing, too many, misspelled or tied to the
/// wrong member all show.
/// </summary>
internal static class DefaultsTable
{
    public static void AssertEqual(object model, string table)
    {
        var serializer = JsonSerializer.Create(JsonSettings.AutoSettings);
        var contract = (JsonObjectContract)serializer.ContractResolver.ResolveContract(model.GetType());
        var text = JObject.FromObject(model, serializer);
        var rows = table.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(line => line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            .ToList();
        var others = rows.Where(row => row[2] == "*").Select(row => row[0]).ToHashSet();
        var actual = contract.Properties.Where(member => !member.Ignored).Select(member =>
        {
            var value = others.Contains(member.UnderlyingName!) ? "*" : Plain(text[member.PropertyName!]!);
            return $"{member.UnderlyingName} {member.PropertyName} {value}";
        });
        var expected = rows.Select(row => $"{row[0]} {row[1]} {(row[2] == "*" ? "*" : Plain(JToken.Parse(row[2])))}");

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
