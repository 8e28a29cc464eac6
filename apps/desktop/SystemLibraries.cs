using System.Runtime.InteropServices;

namespace Grimtread.Desktop;

/// <summary>The libraries that the game needs from a Linux system. Other systems have all of them.</summary>
internal static class SystemLibraries
{
    // Any version that .NET knows will do. Without one, cryptography ends the process, and no exception says why.
    private static readonly string[] CryptographyVersions = ["libssl.so.3", "libssl.so.1.1"];

    /// <exception cref="DllNotFoundException">Some are missing; the message names their packages.</exception>
    public static void Require()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var missing = ReadWindowNeeds().Where(need => !CanLoad(need.Library)).Select(need => need.Package).ToList();
        if (!CryptographyVersions.Any(CanLoad))
            missing.Add("libssl3");

        if (missing.Count > 0)
        {
            throw new DllNotFoundException("These libraries are missing; install them with your system's package manager (Debian's names): "
                + string.Join(' ', missing));
        }
    }

    /// <summary>Reads a list that the development scripts share: in each line a library and Debian's package.</summary>
    private static IEnumerable<(string Library, string Package)> ReadWindowNeeds()
    {
        using var list = new StreamReader(typeof(SystemLibraries).Assembly.GetManifestResourceStream("window-needs")!);
        while (list.ReadLine()?.Split(' ') is [var library, var package])
            yield return (library, package);
    }

    private static bool CanLoad(string library) => NativeLibrary.TryLoad(library, out _);
}
