using Newtonsoft.Json;
using System.Globalization;
using System.Reflection;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>Converts a cell's text to a value. Returns null if this parser doesn't support the text or the target type.</summary>
public interface ITypeParser
{
    /// <summary>The type to produce when none is specified, as for list items.</summary>
    Type TargetType { get; }

    object? Convert(string objToConvert, Type typeToConvertTo);
}

/// <summary>Parses a list such as "[1;2.5;abc]". Each item becomes a vector, number or bool, or otherwise a string.</summary>
internal sealed class ListTypeParser : ITypeParser
{
    public Type TargetType => typeof(List<object>);

    public object? Convert(string objToConvert, Type typeToConvertTo)
    {
        if (!typeToConvertTo.IsGenericType || !objToConvert.Contains('[') || !objToConvert.Contains(']'))
            return null;

        return objToConvert.Split(['[', ';', ']'], StringSplitOptions.RemoveEmptyEntries)
            .Select(piece => ConfigParser.TypeParsers
                .Where(parser => parser != this)
                .Select(parser => parser.Convert(piece, parser.TargetType))
                .FirstOrDefault(value => value != null))
            .OfType<object>()
            .ToList();
    }
}

/// <summary>Parses a 2D vector such as "{1.5 2}".</summary>
internal sealed class Vector2Parser : ITypeParser
{
    public Type TargetType => typeof(Vector2);

    public object? Convert(string objToConvert, Type typeToConvertTo) =>
        typeToConvertTo == TargetType && FloatTypeParser.Numbers(objToConvert) is [var x, var y] ? new Vector2(x, y) : null;
}

/// <summary>Parses a 3D vector such as "{1.5 2 0}".</summary>
internal sealed class Vector3Parser : ITypeParser
{
    public Type TargetType => typeof(Vector3);

    public object? Convert(string objToConvert, Type typeToConvertTo) =>
        typeToConvertTo == TargetType && FloatTypeParser.Numbers(objToConvert) is [var x, var y, var z] ? new Vector3(x, y, z) : null;
}

/// <summary>Parses an enum member by JSON name, member name or number. An empty cell gives the lowest member.</summary>
internal sealed class EnumTypeParser : ITypeParser
{
    public Type TargetType => typeof(Enum);

    public object? Convert(string objToConvert, Type typeToConvertTo)
    {
        if (!typeToConvertTo.IsEnum)
            return null;

        var members = Enum.GetValues(typeToConvertTo).Cast<Enum>();
        if (objToConvert.Length == 0)
            return members.MinBy(member => System.Convert.ToInt64(member, CultureInfo.InvariantCulture));

        if (typeToConvertTo.IsDefined(typeof(JsonConverterAttribute)))
            return members.FirstOrDefault(
                member => (member.GetJsonProperty() is { Length: > 0 } name ? name : $"{member}") == objToConvert);

        if (Enum.TryParse(typeToConvertTo, objToConvert, ignoreCase: true, out var value))
            return value;

        Log.Error(ConfigParser.Refusal(objToConvert, typeToConvertTo, "no such member"));
        return null;
    }
}

internal sealed class FloatTypeParser : ITypeParser
{
    public Type TargetType => typeof(float);

    public static List<float> Numbers(string text) =>
        text.Split(['{', ' ', '}'], StringSplitOptions.RemoveEmptyEntries).Select(Parse).OfType<float>().ToList();

    public object? Convert(string objToConvert, Type typeToConvertTo) => typeToConvertTo == TargetType ? Parse(objToConvert) : null;

    private static float? Parse(string text)
    {
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return number;

        Log.Warning(ConfigParser.Refusal(text, typeof(float), "not a number"));
        return null;
    }
}

internal sealed class BoolTypeParser : ITypeParser
{
    public Type TargetType => typeof(bool);

    public object? Convert(string objToConvert, Type typeToConvertTo)
    {
        if (typeToConvertTo != TargetType)
            return null;

        if (bool.TryParse(objToConvert, out var value))
            return value;

        Log.Warning(ConfigParser.Refusal(objToConvert, typeToConvertTo, "neither true nor false"));
        return null;
    }
}

internal sealed class StringTypeParser : ITypeParser
{
    public Type TargetType => typeof(string);

    public object? Convert(string objToConvert, Type typeToConvertTo) => typeToConvertTo == TargetType ? objToConvert : null;
}

/// <summary>Fallback parser that uses <c>Convert.ChangeType</c>, for integers and similar types.</summary>
internal sealed class BaseTypeParser : ITypeParser
{
    public Type TargetType => typeof(object);

    public object? Convert(string objToConvert, Type typeToConvertTo)
    {
        // ChangeType would mistake a decimal comma for a thousands separator.
        if (Type.GetTypeCode(typeToConvertTo) is TypeCode.Single or TypeCode.Double or TypeCode.Decimal && objToConvert.Contains(','))
            return null;

        try
        {
            return System.Convert.ChangeType(objToConvert, typeToConvertTo, CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is FormatException or InvalidCastException or OverflowException)
        {
            Log.Warning(ConfigParser.Refusal(objToConvert, typeToConvertTo, exception.Message));
            return null;
        }
    }
}
