using Vek.Engine.Objects;

namespace Vek.Engine.Sound;

/// <summary>The ears of the scene: positional sources get quieter with the distance from this object.</summary>
public sealed class AudioListener : Component
{
    /// <summary>
    /// Holds all sounds where they are, but for sources that ignore it. What would be played once meanwhile is not played at all.
    /// </summary>
    public static bool IsPaused
    {
        get => SoundFrame.Mixer.IsPaused;
        set => SoundFrame.Mixer.IsPaused = value;
    }

    /// <summary>The listener that is on; the latest when there are several.</summary>
    internal static AudioListener? Current { get; private set; }

    protected override void OnEnabled() => Current = this;

    protected override void OnDisabled()
    {
        if (Current == this)
            Current = null;
    }
}
