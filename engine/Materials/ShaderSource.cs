using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Vek.Core.Logging;

namespace Vek.Engine.Materials;

/// <summary>
/// A parsed shader file. It holds both stages, separated by <c>#ifdef VERTEX</c>. <c>#pragma</c> lines set the render state: <c>queue
/// N</c>, <c>blend alpha|add</c>, <c>depth read|ignore</c>, <c>opacity VALUE</c>, <c>two_sided</c> and <c>switch KEYWORD</c> (defines
/// KEYWORD while that global keyword is on). <c>#include "NAME"</c> inserts another file. Uniform names begin with an underscore and
/// keywords are upper case; the renderer sets all other inputs.
/// </summary>
internal sealed partial class ShaderSource
{
    private const string Version = "#version 330\n";

    private readonly StringBuilder _body = new();
    private readonly List<ShaderValue> _ownValues = [];
    private readonly List<ShaderValue> _globalValues = [];
    private readonly List<ValueName> _switches = [];

    public int Queue { get; private set; } = 2000;

    public Blend Blend { get; private set; }

    public DepthUse Depth { get; private set; }

    public bool IsTwoSided { get; private set; }

    /// <summary>The uniform that fades the whole surface, from 1 (opaque) to 0 (not rendered), or null.</summary>
    public ValueName? Opacity { get; private set; }

    /// <summary>The global keywords that select a variant of this shader.</summary>
    public IReadOnlyList<ValueName> Switches => _switches;

    public IReadOnlyList<ShaderValue> OwnValues => _ownValues;

    public IReadOnlyList<ShaderValue> GlobalValues => _globalValues;

    /// <param name="switches">Bit n stands for the nth of <see cref="Switches"/>.</param>
    public string VertexStage(int switches = 0) => Version + Definitions(switches) + "#define VERTEX\n" + _body;

    public string FragmentStage(int switches = 0) => Version + Definitions(switches) + _body;

    public static ShaderSource Parse(string name, string text)
    {
        var source = new ShaderSource();
        source.Add(name, text, source._ownValues);
        return source;
    }

    [GeneratedRegex("""^\s*uniform\s+(float|vec[234]|sampler2D)\s+([_A-Z]\w*)\s*(?:=\s*(?:vec[234]\s*\()?([^;)]*)\)?)?\s*;""")]
    private static partial Regex ValueLine();

    private void Add(string name, string text, List<ShaderValue> values)
    {
        foreach (var line in text.Split('\n'))
        {
            if (line.StartsWith("#include ", StringComparison.Ordinal))
            {
                var included = line["#include ".Length..].Trim().Trim('"');
                if (ShaderFiles.Read(included) is { } inner)
                    Add(included, inner, _globalValues);
                else
                    Log.Error($"shader :: \"{name}\" includes \"{included}\", which is not in content/shaders");

                continue;
            }

            if (line.StartsWith("#pragma ", StringComparison.Ordinal))
            {
                ApplyPragma(name, line["#pragma ".Length..].Trim());
                continue;
            }

            if (ValueLine().Match(line) is { Success: true } match)
                values.Add(Read(match));

            _body.Append(line).Append('\n');
        }
    }

    private void ApplyPragma(string name, string order)
    {
        switch (order.Split(' '))
        {
            case ["queue", var number] when int.TryParse(number, CultureInfo.InvariantCulture, out var queue): Queue = queue; break;
            case ["blend", "alpha"]: Blend = Blend.Alpha; break;
            case ["blend", "add"]: Blend = Blend.Add; break;
            case ["depth", "read"]: Depth = DepthUse.Read; break;
            case ["depth", "ignore"]: Depth = DepthUse.Ignore; break;
            case ["opacity", var value]: Opacity = value; break;
            case ["switch", var keyword]: _switches.Add(keyword); break;
            case ["two_sided"]: IsTwoSided = true; break;
            default: Log.Error($"shader :: \"{name}\" has an unknown line \"#pragma {order}\", which is ignored"); break;
        }
    }

    private string Definitions(int switches) =>
        string.Concat(_switches.Where((_, place) => (switches >> place & 1) != 0).Select(keyword => $"#define {keyword}\n"));

    private static ShaderValue Read(Match match)
    {
        var type = match.Groups[1].Value;
        var name = match.Groups[2].Value;
        var components = type switch { "sampler2D" => 0, "float" => 1, _ => type[^1] - '0' };
        Span<float> numbers = stackalloc float[4];
        var count = 0;
        foreach (var part in match.Groups[3].Value.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (count < 4 && float.TryParse(part, CultureInfo.InvariantCulture, out var number))
                numbers[count++] = number;
        }

        if (count == 1)
            numbers[1..components].Fill(numbers[0]); // vec4(1.0) means four of them

        return new ShaderValue(name, name, components, new Vector4(numbers));
    }
}
