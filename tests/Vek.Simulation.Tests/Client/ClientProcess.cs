using System.Reflection;
using System.Runtime.Loader;

namespace Vek.Simulation.Tests.Client;

/// <summary>
/// Isolates a client's static state by loading our assemblies again for it. Only .NET base library types can pass between it and the
/// test.
/// </summary>
internal sealed class ClientProcess : AssemblyLoadContext
{
    private static readonly string Folder = Path.GetDirectoryName(typeof(ClientProcess).Assembly.Location)!;

    /// <summary>
    /// Creates a <see cref="ScriptedPlayer"/> in a new load context; dynamic because each context has its own copy of the type.
    /// </summary>
    public static dynamic Start(int userId, TimeProvider time, Action<byte[], bool, bool> send)
    {
        var assembly = new ClientProcess().LoadFromAssemblyName(typeof(ScriptedPlayer).Assembly.GetName());
        return Activator.CreateInstance(assembly.GetType(typeof(ScriptedPlayer).FullName!)!, userId, time, send)!;
    }

    protected override Assembly? Load(AssemblyName assemblyName) => assemblyName.Name!.Split('.')[0] is "Vek" or "Grimtread"
        ? LoadFromAssemblyPath(Path.Combine(Folder, assemblyName.Name + ".dll"))
        : null;
}
