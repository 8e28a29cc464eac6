using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>
/// Serializes a game record in a message, field by field in declaration order. A field may be narrower than the record's own, and then only
/// the low bits are sent.
/// </summary>
public abstract class RecordParam<T> : ParamsCollection, IObjectParam
{
    /// <summary>Getting builds a new record; setting writes all fields.</summary>
    public abstract T Value { get; set; }

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T)value!;
    }
}

/// <summary>Converts lists of values and records to and from list parameters.</summary>
public static class ListParamExtensions
{
    /// <summary>Returns the elements' values, in order.</summary>
    public static List<T> Values<T>(this IReadOnlyList<IObjectParam> elements)
    {
        var values = new List<T>(elements.Count);
        foreach (var element in elements)
            values.Add((T)element.Value!);

        return values;
    }

    /// <summary>Replaces the list's contents with these values; null gives an empty list.</summary>
    public static void SetValues<TParam, T>(this ArrayParam<TParam> list, IEnumerable<T>? values)
        where TParam : BaseParam, IObjectParam, new()
    {
        list.Clear();
        foreach (var value in values ?? [])
        {
            var element = list.CreateItem();
            element.Value = value;
            list.Add(element);
        }
    }
}
