using System.Reflection;
using System.Runtime.CompilerServices;
using Vek.Engine.Hosting;

namespace Grimtread.Desktop;

/// <summary>Compiles the game's methods on a background thread, so that the JIT doesn't stall the first frames of a battle.</summary>
internal static class CodeWarmUp
{
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly string[] Assemblies =
        ["Vek.Engine", "Vek.Simulation", "Vek.Toolkit", "Grimtread.Client", "Grimtread.Model", "Vek.Cloud", "Grimtread.Server"];

    /// <summary>Starts after the first frame, so as not to delay the loading screen.</summary>
    public static void Install(WindowedHost host)
    {
        host.FrameRendered += Start;

        void Start()
        {
            host.FrameRendered -= Start;
            new Thread(CompileAll) { IsBackground = true, Name = "code warm-up" }.Start();
        }
    }

    private static void CompileAll()
    {
        var types = Assemblies.SelectMany(name => Assembly.Load(name).GetTypes());
        foreach (var method in types.SelectMany(type => type.GetMembers(Declared)).OfType<MethodBase>().Where(HasCode))
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    // Preparing a native function would load its library, which may be another system's.
    private static bool HasCode(MethodBase method) =>
        method is { IsAbstract: false, ContainsGenericParameters: false, MethodImplementationFlags: not MethodImplAttributes.Runtime }
        && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl);
}
