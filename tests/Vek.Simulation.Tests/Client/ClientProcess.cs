using System.Reflection;
using System.Runtime.Loader;

namespace Vek.Simulation.Tests.Client;

/// <summary>
/// Gives a client process-wide state of its own, as if it ran on another machine: all our assemblies are loaded once more for it. What
/// passes between it and the test must be of the platform's types.
/// </summary>
internal sealed class ClientProcess : AssemblyLoadContext
{
    private static readonly string Folder = Path.GetDirectoryName(typeof(ClientProcess).Assembly.Location)!;

    /// <summary>A <see cref="ScriptedPlayer"/>, which is another class for every client.</summary>
    public static dynamic Start(int userId, TimeProvider time, Action<byte[], bool, bool> send)
    {
        var assembly = new ClientProcess().LoadFromAssemblyName(typeof(ScriptedPlayer).Assembly.GetName());
        return Activator.CreateInstance(assembly.GetType(typeof(ScriptedPlayer).FullName!)!, userId, time, send)!;
    }

    protected override Assembly? Load(AssemblyName assemblyName) => assemblyName.Name!.Split('.')[0] is "Vek" or "Grimtread"
        ? LoadFromAssemblyPath(Path.Combine(Folder, assemblyName.Name + ".dll"))
        : null;
}
