using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Sound;

/// <summary>The audio output device. It pulls samples from the mixer on its own thread, independently of the frame rate.</summary>
internal sealed unsafe class SoundDevice
{
    private const string BufferFrames = "2048"; // 46 ms; half of it wakes the processor twice as often

    private static readonly TimeSpan MaxSilence = TimeSpan.FromSeconds(1);

    private static float[] _samples = [];
    private static long _lastRequest; // a Stopwatch timestamp

    private readonly SDL_AudioStream* _stream;

    private SoundDevice(SDL_AudioStream* stream) => _stream = stream;

    /// <summary>
    /// Whether the device has asked for no samples for a second, as when the sound service hangs, or the system has none left: SDL lets a
    /// removed device go on for the program's sake.
    /// </summary>
    public bool IsLost
    {
        get
        {
            int count;
            SDL_free(SDL_GetAudioPlaybackDevices(&count));
            return count == 0 || Stopwatch.GetElapsedTime(Volatile.Read(ref _lastRequest)) > MaxSilence;
        }
    }

    /// <summary>
    /// Connects to the sound service and opens the default device, or returns null if there is none. A device opened before must be closed.
    /// It runs on a worker thread, since a sound service may accept a connection and never respond.
    /// </summary>
    public static Task<SoundDevice?> OpenAsync() => Task.Run(Open);

    /// <summary>Disconnects from the sound service. The device must be closed.</summary>
    public static void Disconnect() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    /// <summary>Closes the device on a worker thread, since that takes as long as the sound service hangs.</summary>
    public Task CloseAsync() => Task.Run(() => SDL_DestroyAudioStream(_stream));

    private static SoundDevice? Open()
    {
        Disconnect();
        if (!HasSystemSound() || !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;

        RaiseHotplugThread();

        // From now on only this driver: another one could take the card from a sound service that is restarting.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, BufferFrames);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Synthesiser.Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null)
            return null;

        Volatile.Write(ref _lastRequest, Stopwatch.GetTimestamp()); // opening can take longer than MaxSilence
        SDL_ResumeAudioStreamDevice(stream);
        return new SoundDevice(stream);
    }

    // Without any sound, the system's audio library floods the console with errors.
    private static bool HasSystemSound()
    {
        const string cards = "/dev/snd";
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
            || Directory.Exists(cards) && Directory.EnumerateFiles(cards, "pcm*p").Any())
        {
            return true;
        }

        var runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR");
        return runtime != null && (Path.Exists(Path.Combine(runtime, "pulse/native")) || Path.Exists(Path.Combine(runtime, "pipewire-0")));
    }

    /// <summary>
    /// Gives SDL's thread that watches PulseAudio's devices the normal priority. SDL gives it the lowest, with which it can hold PulseAudio's
    /// lock, and so the sound, for half a second on a busy computer. Without root's rights, this needs the system's RealtimeKit service.
    /// </summary>
    private static void RaiseHotplugThread()
    {
        if (!OperatingSystem.IsLinux())
            return;

        foreach (var thread in Directory.EnumerateDirectories("/proc/self/task"))
        {
            try
            {
                if (File.ReadAllText(Path.Combine(thread, "comm")) == "PulseHotplug\n")
                    SDL_SetLinuxThreadPriority(long.Parse(Path.GetFileName(thread)), 0);
            }
            catch (IOException)
            {
                // That thread has ended in the meantime.
            }
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint userData, SDL_AudioStream* stream, int missingBytes, int requestedBytes)
    {
        Volatile.Write(ref _lastRequest, Stopwatch.GetTimestamp());
        var count = missingBytes / sizeof(float);
        if (_samples.Length < count)
            _samples = new float[count];

        SoundFrame.Mixer.Mix(_samples.AsSpan(0, count));
        fixed (float* samples = _samples)
            SDL_PutAudioStreamData(stream, (nint)samples, missingBytes);
    }
}
