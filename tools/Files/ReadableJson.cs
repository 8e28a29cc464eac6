using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Grimtread.Tools.Files;

/// <summary>
/// Formats JSON for hand editing: values that fit stay on one line, small values share lines, and each entry of a long list starts a new
/// line.
/// </summary>
public static class ReadableJson
{
    private const int LineLength = 140;
    private const int Indent = 2;

    public static string Write(JToken token) => Write(token, 0, 0) + "\n";

    /// <param name="margin">The indentation of this value's lines.</param>
    /// <param name="column">The column at which the value begins.</param>
    private static string Write(JToken token, int margin, int column)
    {
        var line = OnOneLine(token);
        if (column + line.Length < LineLength && (margin > 0 || token is JValue) || !token.HasValues)
            return line;

        var (open, close) = token is JObject ? ('{', '}') : ('[', ']');
        return $"{open}\n{WriteChildren(token, margin + Indent)}\n{new string(' ', margin)}{close}";
    }

    private static string WriteChildren(JToken token, int margin)
    {
        var text = new StringBuilder();
        var column = 0;
        foreach (var child in token.Children())
        {
            var name = child is JProperty property ? JsonConvert.ToString(property.Name) + ": " : "";
            var value = child is JProperty { Value: var inner } ? inner : child;
            var line = name + OnOneLine(value);
            var sharesLine = column > 0 && IsSmall(value) && column + line.Length + 2 < LineLength;
            text.Append(text.Length == 0 ? "" : sharesLine ? ", " : ",\n");
            if (!sharesLine)
            {
                text.Append(' ', margin);
                column = margin;
            }

            if (!IsSmall(value))
                line = name + Write(value, margin, margin + name.Length);

            text.Append(line);
            column = IsSmall(value) ? column + line.Length + 2 : 0;
        }

        return text.ToString();
    }

    /// <summary>Whether a value may share a line: a primitive, a point, or a property's object of up to four primitives.</summary>
    private static bool IsSmall(JToken value) => value is JValue || (value is JObject group
        && group.Count <= (group.Parent is JProperty ? 4 : 2) && group.PropertyValues().All(member => member is JValue));

    private static string OnOneLine(JToken token) => token switch
    {
        JObject { Count: 0 } => "{}",
        JObject members => "{ " + string.Join(", ", members.Children().Select(OnOneLine)) + " }",
        JProperty member => JsonConvert.ToString(member.Name) + ": " + OnOneLine(member.Value),
        JArray entries => "[" + string.Join(", ", entries.Select(OnOneLine)) + "]",
        JValue { Type: JTokenType.Float, Value: var number } => Convert.ToString(number, CultureInfo.InvariantCulture)!,
        _ => token.ToString(Formatting.None),
    };
}
