using System.Collections;
using System.Reflection;
using Grimtread.Model.Messages;
using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Cloud.Messages;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Tests.Messages;

/// <summary>Fills messages, parameters and records with their minimum or maximum values.</summary>
internal sealed class Samples(bool isHighest)
{
    public static IEnumerable<Type> TypesOf<T>() =>
        typeof(BattleOpponentParam).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)));

    public T Fill<T>(T message) where T : NetworkMessage
    {
        var body = typeof(NetworkMessage).GetProperty("Body", BindingFlags.Instance | BindingFlags.NonPublic)!;
        Fill((ParamsCollection)body.GetValue(message)!);
        return message;
    }

    public void Fill(BaseParam param)
    {
        switch (param)
        {
            case RewardParam reward:
                reward.Value = (Reward)Object(typeof(Reward))!;
                break;
            case UniversalParam universal:
                universal.Value = Object(typeof(List<Reward>));
                break;
            case IObjectParam json when param.GetType() is { Name: "JsonParam`1" } type:
                json.Value = Object(type.GetGenericArguments()[0]);
                break;
            case ParamsCollection collection:
                foreach (var member in collection.Params)
                    Fill(member);
                break;
            case EndpointParam endpoint:
                endpoint.Value = isHighest ? "255.255.255.255" : "0.0.0.0";
                break;
            case PortParam port:
                port.Value = isHighest ? ushort.MaxValue : 0;
                break;
            case ByteFloatParam factor:
                factor.Value = isHighest ? 3 : 0;
                break;
            case ShortVector2Param position:
                position.Value = isHighest ? new Vector2(350, 350) : new Vector2(-350, -350);
                break;
            case ShortDirectionParam direction:
                direction.Value = isHighest ? Vector2.Up : Vector2.Right;
                break;
            case TimestampParam:
                break;
            case IObjectParam value:
                var content = param.GetType().GetProperty(nameof(value.Value))!;
                value.Value = Object(content.PropertyType);
                break;
            default:
                FillList(param);
                break;
        }
    }

    /// <summary>Creates a sample of the type, or of a concrete subclass if it is abstract.</summary>
    public object? Object(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return isHighest ? "Žlutý їжак \"{0}\" \0" + new string('x', 300) : string.Empty;

        if (type == typeof(Vector2))
            return isHighest ? new Vector2(float.MaxValue, 1) : new Vector2(float.MinValue, -1);

        if (type == typeof(DataTable))
            return isHighest ? new DataTable { ["key"] = int.MaxValue } : [];

        if (type == typeof(bool))
            return isHighest;

        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().OrderBy(Convert.ToInt64).ElementAt(isHighest ? ^1 : 0);

        if (type.IsPrimitive)
            return type.GetField(isHighest ? nameof(int.MaxValue) : nameof(int.MinValue))!.GetValue(null);

        if (type.IsArray)
            return List(typeof(List<>).MakeGenericType(type.GetElementType()!)).ToArray(type.GetElementType()!);

        return type.IsAssignableTo(typeof(IList)) ? List(type) : Record(type.IsAbstract ? KindsOf(type).First() : type);
    }

    private static IEnumerable<Type> KindsOf(Type type) => TypesOf<object>().Where(type.IsAssignableFrom);

    /// <summary>Creates a list that is empty or has one element of each concrete type.</summary>
    private IList List(Type type)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        var element = type.GetGenericArguments()[0];
        foreach (var kind in isHighest ? element.IsAbstract ? KindsOf(element) : [element] : [])
            list.Add(Object(kind));

        return list;
    }

    private object Record(Type type)
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var member in type.GetProperties().Where(member => member.CanWrite && !member.IsDefined(typeof(JsonIgnoreAttribute))))
            member.SetValue(record, Object(member.PropertyType));

        return record;
    }

    private void FillList(BaseParam list)
    {
        var type = list.GetType().GetGenericArguments()[0];
        var add = list.GetType().GetMethod("Add", [type])!;
        for (var i = isHighest ? 2 : 0; i > 0; i--)
        {
            var element = (BaseParam)(list.GetType().GetMethod("CreateItem")?.Invoke(list, []) ?? Activator.CreateInstance(type)!);
            Fill(element);
            add.Invoke(list, [element]);
        }
    }
}

file static class ListExtensions
{
    public static Array ToArray(this IList list, Type element)
    {
        var array = Array.CreateInstance(element, list.Count);
        list.CopyTo(array, 0);
        return array;
    }
}
