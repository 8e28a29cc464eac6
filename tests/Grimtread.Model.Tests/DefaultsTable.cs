using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Vek.Core.Json;

namespace Grimtread.Model.Tests;

/// <summary>
/// Compares a new configuration model with a hand-written table. Each line has a member's name, its JSON key and its default as JSON, or
/// "*" if another test covers it. Detects missing, extra, misspelled and mismatched keys.
/// </summary>
internal static class DefaultsTable
{
    /// <param name="file">The file that holds the table, for the failure message.</param>
    public static void AssertEqual(object model, string table, [CallerFilePath] string file = "")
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

        var (missing, surplus) = (actual.Except(expected).ToList(), expected.Except(actual).ToList());
        Assert.True(
            missing.Count + surplus.Count == 0,
            $"The defaults of {model.GetType().Name} differ from their table in {Path.GetFileName(file)}.\n"
                + $"Missing there: {string.Join("; ", missing)}\nOnly there: {string.Join("; ", surplus)}");
    }

    /// <summary>Normalizes numbers so that 8 and 8.0 compare equal.</summary>
    private static string Plain(JToken value)
    {
        foreach (var number in value.SelectTokens("$..*").Prepend(value).OfType<JValue>().Where(v => v.Type == JTokenType.Integer).ToList())
            number.Value = Convert.ToDouble(number.Value);

        return value.ToString(Formatting.None);
    }
}
