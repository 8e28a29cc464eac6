/*
 * Searches the C# source of four folders for quoted text keys and lists those that the English
 * language file lacks. It reads source files from disk, so it needs the source tree around the
 * content and not just the built assemblies.
 */
using System.Text.RegularExpressions;
using Grimtread.Tools.Files;

namespace Grimtread.Tools.Tests;

public sealed partial class TextKeysTests
{
    /// <summary>Keys that are built at run time are covered by the content checks.</summary>
    [Fact]
    public void Every_text_that_the_code_names_exists()
    {
        Assert.True(ContentTree.Use());
        var texts = ContentTree.Read(ContentTree.ConfigPath("language/en.json"))["data"]!;
        // Three folders up from the configs is the folder that holds the four searched below.
        var root = Path.GetFullPath(ContentTree.ConfigPath("../../.."));
        var missing =
            from room in (string[])["apps", "engine", "framework", "game"]
            from file in Directory.EnumerateFiles(Path.Combine(root, room), "*.cs", SearchOption.AllDirectories)
            from key in TextKey().Matches(File.ReadAllText(file)).Select(match => match.Groups[1].Value)
            where texts[key] == null
            select $"{Path.GetRelativePath(root, file)}: {key}";

        Assert.True(!missing.Any(), string.Join('\n', missing.Distinct()));
    }

    /// <summary>
    /// Matches a key only if it fills the whole string literal, as in "[ui_play]". Group 1 is the
    /// key with its brackets but without the quotes, as the language file has it.
    /// </summary>
    [GeneratedRegex("\"(\\[[a-z]+_\\w+\\])\"")]
    private static partial Regex TextKey();
}
