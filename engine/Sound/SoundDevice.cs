using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vek.Core.Logging;

namespace Vek.Engine.Sound;

/// <summary>The audio output device. It pulls samples from the mixer on its own thread, independently of the frame rate.</summary>
internal sealed class SoundDevice : IDisposable
{
    private const int BufferFrames = 1024;

    private static Mixer? _mixer;

    private readonly AudioStream _stream;

    private unsafe SoundDevice(Mixer mixer)
    {
        _mixer = mixer;
        Raylib.SetAudioStreamBufferSizeDefault(BufferFrames);
        _stream = Raylib.LoadAudioStream(Synthesiser.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Opens the device. Logs a warning and returns null if the machine has none.</summary>
    public static SoundDevice? Open(Mixer mixer)
    {
        if (ProbeForDevice())
            Raylib.InitAudioDevice();

        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice(mixer);

        Log.Warning("[sound] this machine has no sound device; the game plays silently");
        return null;
    }

    public void Dispose()
    {
        Raylib.StopAudioStream(_stream);
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        _mixer = null;
    }

    // Probe first: without a device, the system's audio library floods the console with errors.
    private static bool ProbeForDevice()
    {
        if (!OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") != null)
            return true;

        var runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR");
        return runtime != null && (Path.Exists(Path.Combine(runtime, "pulse/native")) || Path.Exists(Path.Combine(runtime, "pipewire-0")));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Fill(void* samples, uint frames) => _mixer?.Mix(new Span<float>(samples, (int)frames * 2));
}
