using System.Diagnostics;
using Vek.Testing;

namespace EndToEnd.Tests.Desktop;

/// <summary>A private PulseAudio server without hardware.</summary>
internal sealed class SoundService : IDisposable
{
    private readonly Process _process;

    /// <param name="folder">The folder for its socket.</param>
    public SoundService(string folder)
    {
        var socket = SocketIn(folder);
        string[] options =
        [
            "--daemonize=no", "--exit-idle-time=-1", "--use-pid-file=no", "-n",
            "-L", "module-null-sink", "-L", $"module-native-protocol-unix auth-anonymous=1 socket={socket}",
        ];
        _process = Process.Start(new ProcessStartInfo("pulseaudio", options) { RedirectStandardError = true })!;
        Assert.True(SpinWait.SpinUntil(() => File.Exists(socket), SlowMachine.Timeout), "PulseAudio has not started.");
    }

    /// <summary>Returns the value of PULSE_SERVER for programs that are to use the service with this folder.</summary>
    public static string AddressIn(string folder) => "unix:" + SocketIn(folder);

    /// <param name="signal">"STOP" freezes the service, "CONT" lets it go on.</param>
    public void Signal(string signal) => Process.Start("kill", [$"-{signal}", $"{_process.Id}"]).WaitForExit();

    public void Dispose()
    {
        _process.Kill();
        _process.Dispose();
    }

    private static string SocketIn(string folder) => Path.Combine(folder, "pulse");
}
