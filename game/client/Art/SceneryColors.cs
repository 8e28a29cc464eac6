using Vek.Engine.Drawing;

namespace Grimtread.Client.Art;

/// <summary>The colours of the materials that props are made of.</summary>
public static class SceneryColors
{
    public static readonly Color Sand = Color.Hex("#CFAB79");
    public static readonly Color Earth = Color.Hex("#AE8459");
    public static readonly Color Grass = Color.Hex("#989B5E");
    public static readonly Color Road = Color.Hex("#C0A789");
    public static readonly Color Joint = Color.Hex("#8E7C66");
    public static readonly Color Scorched = Color.Hex("#5B4A41");

    public static readonly Color Plaster = Color.Hex("#DCC9A4");
    public static readonly Color Brick = Color.Hex("#A8664C");
    public static readonly Color Concrete = Color.Hex("#AFA99F");
    public static readonly Color Rock = Color.Hex("#94897B");
    public static readonly Color Cliff = Color.Hex("#AE8B69");
    public static readonly Color Wood = Color.Hex("#A06D3F");
    public static readonly Color Plank = Color.Hex("#C08C55");
    public static readonly Color Iron = Color.Hex("#5E5B5C");
    public static readonly Color Rust = Color.Hex("#A4573A");
    public static readonly Color Sack = Color.Hex("#C4A878");
    public static readonly Color Rubber = Color.Hex("#3B383B");
    public static readonly Color Red = Color.Hex("#CF4B35");
    public static readonly Color Teal = Color.Hex("#3F8A92");
    public static readonly Color Ochre = Color.Hex("#D9A032");
    public static readonly Color Straw = Color.Hex("#C9AE62");
    public static readonly Color Canvas = Color.Hex("#8C8B62");
    public static readonly Color Snow = Color.Hex("#DDE4EC");
    public static readonly Color Window = Color.Hex("#34404C");
    public static readonly Color Bark = Color.Hex("#7C5638");
    public static readonly Color Leaf = Color.Hex("#728D47");
}
