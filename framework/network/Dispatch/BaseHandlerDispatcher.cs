using System.Collections.Concurrent;
using System.Reflection;
using Vek.Core.Texts;

namespace Vek.Network.Dispatch;

/// <summary>Finds the attributed methods of a class by reflection and caches them per type.</summary>
public abstract class BaseHandlerDispatcher
{
    private static readonly ConcurrentDictionary<Type, MethodData[]> HandlerParamsCache = [];

    /// <summary>Returns one entry per method and attribute, listing the class's own methods before those of its base classes.</summary>
    protected static IReadOnlyList<MethodData> GetObjectMethodsData(Type targetType) => HandlerParamsCache.GetOrAdd(targetType, Find);

    /// <summary>Returns the target's methods that have exactly this attribute type.</summary>
    protected static IEnumerable<(MethodInfo Method, TAttribute Attribute)> MarkedMethods<TAttribute>(object target)
        where TAttribute : Attribute =>
        from data in GetObjectMethodsData(target.GetType())
        where data.AttributeType == typeof(TAttribute)
        select (data.Method, (TAttribute)data.Attribute);

    private static MethodData[] Find(Type type)
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return
        [
            .. from level in type.GetHierarchy(exceptObjectType: true)
               from method in level.GetMethods(Declared)
               from Attribute attribute in method.GetCustomAttributes(inherit: false)
               select new MethodData(method, attribute.GetType(), attribute),
        ];
    }

    protected sealed record MethodData(MethodInfo Method, Type AttributeType, Attribute Attribute);
}
