namespace Vek.Core.Content;

/// <summary>Finds what is shipped with the program: art, sounds, shaders, texts, configurations.</summary>
public static class ContentFiles
{
    /// <summary>The folder "content" beside the program; a tool or test may name another.</summary>
    public static string Root { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static string PathOf(string folder, string file) => Path.Combine(Root, folder, file);
}
