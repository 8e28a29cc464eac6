using Vek.Engine.Device;

namespace Vek.Engine.Hosting;

/// <summary>A host without window, audio or real time, which tests and benchmarks step frame by frame.</summary>
public sealed class HeadlessHost : EngineHost
{
    public HeadlessHost() => IsSmooth = false;

    /// <summary>Seconds per frame for <see cref="Step"/>; one fixed step by default.</summary>
    public float FrameDelta { get; set; } = FrameTime.FixedDelta;

    /// <summary>Runs frames of <see cref="FrameDelta"/> seconds each.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            RunFrame(FrameDelta);
    }

    /// <summary>Runs one frame of the given length.</summary>
    public void StepOnce(float delta) => RunFrame(delta);

    /// <summary>Runs as many frames as it takes for this time to pass.</summary>
    public void StepSeconds(float seconds) => Step((int)MathF.Ceiling(seconds / FrameDelta - 0.001f));

    /// <summary>Shuts the host down and resets <see cref="DeviceInfo"/> for the next one.</summary>
    public override void Dispose()
    {
        base.Dispose();
        DeviceInfo.Reset();
    }

    protected override void Draw()
    {
    }
}
