using System.Diagnostics;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Vek.Engine.Sound;

/// <summary>Runs audio once per frame and owns the mixer and the device.</summary>
internal static class SoundFrame
{
    private static readonly TimeSpan CheckPeriod = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan MaxCloseDelay = TimeSpan.FromSeconds(0.25);

    private static SoundDevice? _device;
    private static Task<SoundDevice?>? _opening; // until its device is in use
    private static Task? _closing; // of a lost device
    private static long _lastCheck; // a Stopwatch timestamp

    public static Mixer Mixer { get; private set; } = new();

    /// <summary>The enabled audio sources.</summary>
    public static List<AudioSource> Sources { get; } = [];

    public static void Join(EngineHost host)
    {
        Mixer = new Mixer();
        if (host is WindowedHost && _opening == null && _closing == null)
            _opening = SoundDevice.OpenAsync();

        host.AddSystem(FramePhase.LateUpdate, Run, 100);
    }

    /// <summary>Closes the device, but doesn't wait for a sound service that hangs.</summary>
    public static void Leave()
    {
        if (_opening?.Wait(MaxCloseDelay) == false)
            return;

        _closing = (_device ?? _opening?.Result)?.CloseAsync() ?? _closing;
        (_device, _opening) = (null, null);
        if (_closing?.Wait(MaxCloseDelay) == false)
            return;

        SoundDevice.Disconnect();
        _closing = null;
    }

    /// <summary>Starts synthesizing a clip, unless there has never been a device to play it.</summary>
    public static void Prepare(AudioClip clip)
    {
        if (_device != null || _opening != null || _closing != null)
            clip.Prepare();
    }

    private static void Run()
    {
        if (_opening is { IsCompleted: true })
            UseOpened(_opening.Result);

        if (Stopwatch.GetElapsedTime(_lastCheck) > CheckPeriod)
        {
            CheckDevice();
            _lastCheck = Stopwatch.GetTimestamp();
        }

        if (_device == null)
            Mixer.Skip(FrameTime.Delta);

        foreach (var source in Sources)
            source.Refresh();
    }

    private static void UseOpened(SoundDevice? device)
    {
        (_device, _opening) = (device, null);
        if (_closing == null && device == null)
            Log.Warning("[sound] this machine has no sound device; the game plays silently");
        else if (_closing != null && device != null)
            Log.Info("[sound] the sound is back");
    }

    /// <summary>Gives up a lost device, and tries to open another one once it is closed.</summary>
    private static void CheckDevice()
    {
        if (_device is { IsLost: true })
        {
            Log.Warning("[sound] the sound device is lost; the game plays silently until there is one again");
            (_closing, _device) = (_device.CloseAsync(), null);
        }
        else if (_device == null && _opening == null && _closing is { IsCompleted: true })
        {
            _opening = SoundDevice.OpenAsync();
        }
    }
}
