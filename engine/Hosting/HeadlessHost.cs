using Vek.Engine.Device;

namespace Vek.Engine.Hosting;

/// <summary>The engine without display, sound and clock: a test or a benchmark steps it frame by frame.</summary>
public sealed class HeadlessHost : EngineHost
{
    public HeadlessHost() => IsSmooth = false;

    /// <summary>The length of a frame when <see cref="Step"/> isn't told another; one fixed step by default.</summary>
    public float FrameDelta { get; set; } = FrameTime.FixedDelta;

    /// <summary>Runs frames of the usual length.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            RunFrame(FrameDelta);
    }

    /// <summary>Runs one frame of the given length.</summary>
    public void StepOnce(float delta) => RunFrame(delta);

    /// <summary>Runs as many frames as it takes for this time to pass.</summary>
    public void StepSeconds(float seconds) => Step((int)MathF.Ceiling(seconds / FrameDelta - 0.001f));

    /// <summary>The next host finds the device as this one did.</summary>
    public override void Dispose()
    {
        base.Dispose();
        DeviceInfo.Reset();
    }

    protected override void Draw()
    {
    }
}
