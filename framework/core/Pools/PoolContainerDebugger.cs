using System.Runtime.CompilerServices;
using Vek.Core.Logging;

namespace Vek.Core.Pools;

/// <summary>Logs the lifecycle of pooled objects, to find leaks and double releases.</summary>
public sealed class PoolContainerDebugger
{
    /// <summary>Full names of the types to log; an empty list logs all.</summary>
    public List<string> TypesFilter { get; } = [];

    public bool IsSkippeByFilter(Type type) => TypesFilter.Count > 0 && !TypesFilter.Contains(type.FullName!);

    // New pools and acquisitions are logged as errors only so that they stand out, in their own color and file.
    public void LogNewType(Type type)
    {
        if (!IsSkippeByFilter(type))
            Log.Error($"[PoolManagerDebugger] New pool {type.Name}");
    }

    public void LogNewPoolElement(object obj)
    {
        if (!IsSkippeByFilter(obj.GetType()))
            Log.Info($"[PoolManagerDebugger] Adding new element {Describe(obj)}");
    }

    public void LogAcquire(object obj)
    {
        if (!IsSkippeByFilter(obj.GetType()))
            Log.Error($"[PoolManagerDebugger] Acquire {Describe(obj)}");
    }

    public void LogReturn(object obj)
    {
        if (!IsSkippeByFilter(obj.GetType()))
            Log.Info($"[PoolManagerDebugger] Release {Describe(obj)}");
    }

    private static string Describe(object obj) => $"{obj.GetType().Name} {RuntimeHelpers.GetHashCode(obj)}";
}
