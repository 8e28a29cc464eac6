using Vek.Core.Content;

namespace Vek.Engine.Materials;

/// <summary>Reads the shader sources in content/shaders.</summary>
internal static class ShaderFiles
{
    private const string Folder = "shaders";
    private const string Ending = ".glsl";

    public static string Names
    {
        get
        {
            var folder = ContentFiles.PathOf(Folder, "");
            return Directory.Exists(folder)
                ? string.Join(", ", Directory.GetFiles(folder, "*" + Ending).Select(Path.GetFileNameWithoutExtension).Order())
                : "none, the folder is missing";
        }
    }

    public static string? Read(string name)
    {
        var path = ContentFiles.PathOf(Folder, name + Ending);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }
}
