using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>
/// A record of the game inside a message. The fields are its bytes, in their order; they are narrower than the record's own where the game
/// needs no more, and then the low bits travel.
/// </summary>
public abstract class RecordParam<T> : ParamsCollection, IObjectParam
{
    /// <summary>Each call makes a new record, and setting one writes all of its fields.</summary>
    public abstract T Value { get; set; }

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T)value!;
    }
}

/// <summary>Lists of plain values and records to and from the parameters that carry them.</summary>
public static class ListParamExtensions
{
    /// <summary>The values of the elements, in their order.</summary>
    public static List<T> Values<T>(this IReadOnlyList<IObjectParam> elements)
    {
        var values = new List<T>(elements.Count);
        foreach (var element in elements)
            values.Add((T)element.Value!);

        return values;
    }

    /// <summary>Sends these values in place of whatever the list held. None is an empty list.</summary>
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
