using Vek.Engine.Objects;

namespace Vek.Engine.Sound;

/// <summary>The position that audio is heard from: positional sources get quieter with their distance from it.</summary>
public sealed class AudioListener : Component
{
    /// <summary>Pauses all sources except those that ignore it. Non-looping sounds started while paused are dropped.</summary>
    public static bool IsPaused
    {
        get => SoundFrame.Mixer.IsPaused;
        set => SoundFrame.Mixer.IsPaused = value;
    }

    /// <summary>The listener that was enabled last, or null.</summary>
    internal static AudioListener? Current { get; private set; }

    protected override void OnEnabled() => Current = this;

    protected override void OnDisabled()
    {
        if (Current == this)
            Current = null;
    }
}
