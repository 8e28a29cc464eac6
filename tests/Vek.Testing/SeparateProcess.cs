using System.Reflection;
using System.Runtime.Loader;

namespace Vek.Testing;

/// <summary>
/// Isolates the static state of a client or server by loading our assemblies again for it. Only types of other assemblies can pass between
/// it and the test.
/// </summary>
public sealed class SeparateProcess : AssemblyLoadContext
{
    private static readonly string Folder = Path.GetDirectoryName(typeof(SeparateProcess).Assembly.Location)!;

    private SeparateProcess()
    {
    }

    /// <summary>Creates an object in a new load context; dynamic because each context has its own copy of the type.</summary>
    public static dynamic Start<T>(params object?[] arguments)
    {
        var assembly = new SeparateProcess().LoadFromAssemblyName(typeof(T).Assembly.GetName());
        return Activator.CreateInstance(assembly.GetType(typeof(T).FullName!)!, arguments)!;
    }

    protected override Assembly? Load(AssemblyName assemblyName) => assemblyName.Name!.Split('.')[0] is "Vek" or "Grimtread"
        ? LoadFromAssemblyPath(Path.Combine(Folder, assemblyName.Name + ".dll"))
        : null;
}
