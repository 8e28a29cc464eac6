namespace Vek.Core.Content;

/// <summary>Locates the content files shipped with the program: art, sounds, shaders, translations and configs.</summary>
public static class ContentFiles
{
    /// <summary>Content root directory. Defaults to "content" next to the executable; tools and tests may override it.</summary>
    public static string Root { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static string PathOf(string folder, string file) => Path.Combine(Root, folder, file);
}
