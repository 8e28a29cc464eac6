using Vek.Core.Content;

namespace Vek.Engine.Materials;

/// <summary>Reads the shader sources in content/shaders.</summary>
internal static class ShaderFiles
{
    private const string Folder = "shaders";
    private const string Ending = ".glsl";

    /// <summary>The names of all files, sorted; empty if the folder is missing.</summary>
    public static IEnumerable<string> Names
    {
        get
        {
            var folder = ContentFiles.PathOf(Folder, "");
            return Directory.Exists(folder)
                ? Directory.GetFiles(folder, "*" + Ending).Select(path => Path.GetFileNameWithoutExtension(path)).Order()
                : [];
        }
    }

    public static string? Read(string name)
    {
        var path = ContentFiles.PathOf(Folder, name + Ending);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }
}
