using System.Diagnostics;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Vek.Engine.Sound;

/// <summary>Runs audio once per frame and owns the mixer and the device.</summary>
internal static class SoundFrame
{
    private static readonly TimeSpan CheckPeriod = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan OpenPeriod = TimeSpan.FromSeconds(5); // the system's library may print errors at each attempt
    private static readonly TimeSpan MaxCloseDelay = TimeSpan.FromSeconds(0.25);

    private static SoundDevice? _device;
    private static Task<SoundDevice?>? _opening; // until its device is in use
    private static Task? _closing; // of a lost device
    private static long _lastCheck; // a Stopwatch timestamp
    private static long _lastOpening; // a Stopwatch timestamp
    private static bool _isSilent; // and the log says so

    public static Mixer Mixer { get; private set; } = new();

    /// <summary>The enabled audio sources.</summary>
    public static List<AudioSource> Sources { get; } = [];

    public static void Join(EngineHost host)
    {
        Mixer = new Mixer();
        if (host is WindowedHost)
        {
            (_lastCheck, _lastOpening, _isSilent) = (0, 0, false);
            host.AddSystem(FramePhase.LateUpdate, CheckDevice, 99);
        }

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

    /// <summary>Starts synthesizing a clip, unless there is no device to play it.</summary>
    public static void Prepare(AudioClip clip)
    {
        if (_device != null || _opening != null)
            clip.Prepare();
    }

    private static void Run()
    {
        if (_device == null)
            Mixer.Skip(FrameTime.Delta);

        foreach (var source in Sources)
            source.Refresh();
    }

    /// <summary>Gives up a lost device, and opens one if there is none.</summary>
    private static void CheckDevice()
    {
        if (_opening is { IsCompleted: true })
            UseOpened(_opening.Result);

        if (_opening != null || Stopwatch.GetElapsedTime(_lastCheck) < CheckPeriod)
            return;

        _lastCheck = Stopwatch.GetTimestamp();
        if (_device is { IsLost: true })
        {
            Log.Warning("[sound] the sound device is lost; the game plays silently until there is one again");
            (_closing, _device, _isSilent) = (_device.CloseAsync(), null, true);
        }
        else if (_device == null && _closing is not { IsCompleted: false } && Stopwatch.GetElapsedTime(_lastOpening) > OpenPeriod)
        {
            (_opening, _closing, _lastOpening) = (SoundDevice.OpenAsync(), null, _lastCheck);
        }
    }

    private static void UseOpened(SoundDevice? device)
    {
        (_device, _opening) = (device, null);
        if (device == null)
        {
            if (!_isSilent)
                Log.Warning("[sound] there is no sound device; the game plays silently until there is one");

            _isSilent = true;
            return;
        }

        if (_isSilent)
            Log.Info("[sound] the sound is back");

        _isSilent = false;
        Mixer.PrepareClips();
    }
}
