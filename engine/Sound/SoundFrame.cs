using Vek.Engine.Hosting;

namespace Vek.Engine.Sound;

/// <summary>Runs audio once per frame and owns the mixer and the device.</summary>
internal static class SoundFrame
{
    private static SoundDevice? _device;

    public static Mixer Mixer { get; private set; } = new();

    /// <summary>The enabled audio sources.</summary>
    public static List<AudioSource> Sources { get; } = [];

    public static void Join(EngineHost host)
    {
        Mixer = new Mixer();
        if (host is WindowedHost)
            _device = SoundDevice.Open(Mixer);

        host.AddSystem(FramePhase.LateUpdate, Run, 100);
    }

    public static void Leave()
    {
        _device?.Dispose();
        _device = null;
    }

    /// <summary>Starts synthesizing a clip, unless there is no device to play it.</summary>
    public static void Prepare(AudioClip clip)
    {
        if (_device != null)
            clip.Prepare();
    }

    private static void Run()
    {
        if (_device == null)
            Mixer.Skip(FrameTime.Delta);

        foreach (var source in Sources)
            source.Refresh();
    }
}
