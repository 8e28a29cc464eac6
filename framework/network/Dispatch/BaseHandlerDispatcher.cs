using System.Collections.Concurrent;
using System.Reflection;
using Vek.Core.Texts;

namespace Vek.Network.Dispatch;

/// <summary>Finds the methods that a class marks with attributes. Each class is searched once in the life of the process.</summary>
public abstract class BaseHandlerDispatcher
{
    private static readonly ConcurrentDictionary<Type, MethodData[]> HandlerParamsCache = [];

    /// <summary>
    /// Every attribute of every method: those of the class itself first, then those of its base classes. A method with two attributes
    /// stands there twice.
    /// </summary>
    protected static IReadOnlyList<MethodData> GetObjectMethodsData(Type targetType) => HandlerParamsCache.GetOrAdd(targetType, Find);

    /// <summary>The methods of the target that carry exactly this kind of attribute.</summary>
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
