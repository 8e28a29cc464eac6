using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>The paints that players can choose for every vehicle, by skin id.</summary>
public static class Skins
{
    /// <param name="Icon">The icon on the paint's button.</param>
    public sealed record Paint(Texture Texture, string Icon);

    public static IReadOnlyList<Paint> All { get; } =
    [
        Make("olive", "#8E9C62", "#7A8952", "#A5A874"),
        Make("sand", "#D8A860", "#C08D4A", "#E6C183"),
        Make("slate", "#7D93A8", "#687D92", "#9BB0BF"),
    ];

    private static Paint Make(string name, string main, string second, string third) =>
        new(Skin.Camouflage(name, Color.Hex(main), Color.Hex(second), Color.Hex(third), name.Length), "skin-" + name);
}
