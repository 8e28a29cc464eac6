namespace Vek.Engine.Hosting;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool IsResizable { get; init; } = true;

    /// <summary>The most frames a second; 0 draws as many as the machine can.</summary>
    public int FrameCap { get; init; } = 60;
}
