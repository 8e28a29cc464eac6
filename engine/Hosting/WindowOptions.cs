namespace Vek.Engine.Hosting;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>An image file of 256 × 256 pixels, or null.</summary>
    public Stream? Icon { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool IsResizable { get; init; } = true;

    /// <summary>
    /// Whether the window opens with the size, monitor and full screen that the player left it with. The first time, it is larger on a large
    /// monitor.
    /// </summary>
    public bool IsPlaceKept { get; init; }

    /// <summary>The maximum frame rate; 0 for no limit.</summary>
    public int FrameCap { get; init; } = 60;
}
