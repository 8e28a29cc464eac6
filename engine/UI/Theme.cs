using Vek.Engine.Drawing;

namespace Vek.Engine.UI;

/// <summary>The colours and sizes that all screens share.</summary>
public static class Theme
{
    public static readonly Color OwnVehicle = Color.Hex("#FFD166");
    public static readonly Color Ally = Color.Hex("#4CC4FF");
    public static readonly Color Enemy = Color.Hex("#FF4657");
    public static readonly Color Gain = Color.Hex("#7BD88F");

    public static readonly Color Rare = Color.Hex("#4CC4FF");
    public static readonly Color Epic = Color.Hex("#B57BFF");
    public static readonly Color Legendary = Color.Hex("#FFB02E");

    public static readonly Color PanelDeep = Color.Hex("#161A21");
    public static readonly Color PanelRaised = Color.Hex("#232A35");
    public static readonly Color PanelEdge = Color.Hex("#3A4556");

    public static readonly Color TextStrong = Color.Hex("#F4F1EA");
    public static readonly Color TextQuiet = Color.Hex("#9AA7B8");

    /// <summary>The colour of text and icons on yellow and other bright backgrounds.</summary>
    public static readonly Color TextOnBright = Color.Hex("#1B1405");

    /// <summary>
    /// The smallest font size in canvas units, for notes and lists. The larger ones are for captions, titles and a screen's one headline.
    /// </summary>
    public const float Small = 24f;
    public const float Medium = 32f;
    public const float Large = 44f;
    public const float Huge = 64f;
}
