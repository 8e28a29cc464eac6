/*
 * Checks two services of the device layer: the log, which passes lines on to listeners, and the
 * opening of links. Both are static, so a test has to remove its listeners again, and the headless
 * host is there to run the frame in which lines from other threads are delivered.
 */
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Testing;

namespace Vek.Engine.Tests.Device;

public sealed class DeviceTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Log_listeners_receive_lines_from_all_threads_on_the_main_thread()
    {
        var lines = new List<(string Text, bool HasStack, EngineLogKind Kind, int Thread)>();
        // Fail is added first, so that Listen would miss its lines if the exception stopped the
        // delivery.
        EngineLog.Written += Fail; // a throwing listener must not affect other listeners or the caller
        EngineLog.Written += Listen;
        try
        {
            EngineLog.Warning("low memory");
            var thread = new Thread(() => EngineLog.Error("lost"));
            thread.Start();
            thread.Join();
            // Join makes sure that the error has been written by now. A single line therefore
            // means that the main thread's warning came at once, while the other thread's error
            // waits for the next step.
            Assert.Single(lines);
            _host.Step();
        }
        finally
        {
            EngineLog.Written -= Listen;
            EngineLog.Written -= Fail;
        }

        var here = Environment.CurrentManagedThreadId;
        // Both lines carry the main thread's id, though the second was written elsewhere. The
        // error comes with a stack and the warning without one.
        Assert.Equal([("low memory", false, EngineLogKind.Warning, here), ("lost", true, EngineLogKind.Error, here)], lines);

        static void Fail(string text, string stack, EngineLogKind kind) => throw new InvalidOperationException("deaf");

        void Listen(string text, string stack, EngineLogKind kind) =>
            lines.Add((text, stack.Length > 0, kind, Environment.CurrentManagedThreadId));
    }

    [Theory]
    [InlineData("https://example.org/privacy", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/shutdown", false)]
    public void Only_web_and_mail_links_are_opened(string address, bool isOpened)
    {
        using var log = new LogCapture();

        SystemServices.OpenLink(address);

        // The addresses differ from case to case, so a link left in the static OpenedLink by an
        // earlier case cannot pass for this one. A refusal must also log an error, and an opened
        // link must not.
        Assert.Equal(isOpened, SystemServices.OpenedLink == address);
        Assert.Equal(isOpened, !log.Errors.Any());
    }
}
