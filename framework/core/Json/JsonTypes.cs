/*
 * Maps short names to types and back, so that "$type" can only select a type held in these tables.
 * The static constructor enters the collections of primitives; attributed types are added as their
 * assemblies load. Both lookups take the lock and first scan assemblies that arrived since the
 * last scan, so callers need no setup call.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Vek.Core.Json;

/// <summary>
/// Allowlist of the types that JSON may instantiate through "$type": those with a <see cref="JsonTypeAttribute"/>, and simple collections
/// of primitives.
/// </summary>
public static class JsonTypes
{
    private static readonly Lock Sync = new();
    private static readonly HashSet<Assembly> ScannedAssemblies = [];
    private static readonly Dictionary<string, Type> TypesByName = [];
    private static readonly Dictionary<Type, string> NamesByType = [];
    /// <summary>
    /// Set by the AssemblyLoad handler, which doesn't take the lock, hence the volatile access.
    /// Starts as true so that the first lookup scans what is already loaded.
    /// </summary>
    private static bool _isNewAssemblyLoaded = true;

    static JsonTypes()
    {
        (string Name, Type Type)[] plainValues =
        [
            ("bool", typeof(bool)), ("byte", typeof(byte)), ("short", typeof(short)), ("int", typeof(int)), ("long", typeof(long)),
            ("float", typeof(float)), ("double", typeof(double)), ("string", typeof(string)), ("object", typeof(object)),
        ];
        // For example, "int" gives "int[]", "list<int>" and "map<int>", the last being a
        // Dictionary<string, int>. The bare "int" is not registered.
        foreach (var (name, type) in plainValues)
        {
            Add(name + "[]", type.MakeArrayType());
            Add("list<" + name + ">", typeof(List<>).MakeGenericType(type));
            Add("map<" + name + ">", typeof(Dictionary<,>).MakeGenericType(typeof(string), type));
        }

        AppDomain.CurrentDomain.AssemblyLoad += (_, _) => Volatile.Write(ref _isNewAssemblyLoaded, true);
    }

    public static bool TryGetType(string name, [NotNullWhen(true)] out Type? type)
    {
        lock (Sync)
        {
            ReadNewAssemblies();
            return TypesByName.TryGetValue(name, out type);
        }
    }

    public static bool TryGetName(Type type, [NotNullWhen(true)] out string? name)
    {
        lock (Sync)
        {
            ReadNewAssemblies();
            return NamesByType.TryGetValue(type, out name);
        }
    }

    private static void ReadNewAssemblies()
    {
        if (!Volatile.Read(ref _isNewAssemblyLoaded))
            return;

        // Cleared before the assemblies are listed: one that loads during the scan sets it again,
        // and the next lookup picks it up. Clearing it afterwards could lose that load.
        Volatile.Write(ref _isNewAssemblyLoaded, false);
        var own = typeof(JsonTypes).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            // Reading an assembly twice would add its names again, which Add rejects.
            if (assembly.IsDynamic || !ScannedAssemblies.Add(assembly))
                continue;

            // An assembly must reference this one to use the attribute, so the types of others
            // needn't be loaded.
            if (assembly == own || assembly.GetReferencedAssemblies().Any(reference => reference.Name == own.GetName().Name))
                ReadAssembly(assembly);
        }
    }

    private static void ReadAssembly(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsDefined(typeof(JsonTypeAttribute), false))
                Add(type.GetCustomAttribute<JsonTypeAttribute>(false)!.Name, type);
        }
    }

    private static void Add(string name, Type type)
    {
        if (!TypesByName.TryAdd(name, type))
            throw new InvalidOperationException($"JSON type name \"{name}\" is given to both {TypesByName[name]} and {type}");

        // Throws if the type already has a name, which keeps the two tables one-to-one.
        NamesByType.Add(type, name);
    }
}
