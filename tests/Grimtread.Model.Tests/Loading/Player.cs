/*
 * Imitates a player's machine by pointing process-wide settings, such as ContentFiles.Root and
 * OutsideServices.Current, at a temporary folder and a local HTTP listener. The constructor starts
 * the Serve loop, which answers from Hosted and records paths in Requests. A test calls
 * InstallGame, fills Hosted and drives a task with Run, whose loop advances the simulated time
 * that Serve waits on. Because the settings are static, only one instance can be in use at a time,
 * and Dispose must restore them.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Grimtread.Model.Loading;
using Vek.Core.Content;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Testing;
using Stopwatch = System.Diagnostics.Stopwatch;
using Task = Vek.Core.Tasks.Task;

namespace Grimtread.Model.Tests.Loading;

/// <summary>Simulates a player's machine, with shipped content and cached copies, and a configuration host.</summary>
internal sealed class Player : IDisposable
{
    private readonly DirectoryInfo _machine = Directory.CreateTempSubdirectory("grimtread-");
    /// <summary>
    /// Field initializers run before the constructor body, so this keeps the root that the
    /// constructor replaces. InstallGame copies from it and Dispose restores it.
    /// </summary>
    private readonly string _shippedContent = ContentFiles.Root;
    private readonly SteppedScheduler _scheduler = new();
    private readonly HttpListener _host = new();

    public Player()
    {
        ContentFiles.Root = Path.Combine(_machine.FullName, "content");
        SavedConfigs.Folder = Path.Combine(_machine.FullName, "files");

        var address = $"http://127.0.0.1:{FreePort.Tcp()}/";
        _host.Prefixes.Add(address);
        _host.Start();
        _ = Serve();
        OutsideServices.Current = new OutsideServices { StaticGateBeta = address.TrimEnd('/') };
        // The version and environment form the beta/57 part of the request path, which Serve
        // strips off.
        Application.Version = 57;
        Application.Environment = Environment.Beta;
    }

    /// <summary>The files that the host serves, by their path after "settings/". Other paths are not found.</summary>
    public ConcurrentDictionary<string, string> Hosted { get; } = new();

    /// <summary>The host's response time, on the player's clock.</summary>
    public TimeSpan ResponseTime { get; set; }

    /// <summary>The paths requested from the host.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    public FakeLocalPlayer Local { get; } = new();

    public List<string> Reports => Local.Reports;

    public static string ShippedPath(string file) => Path.Combine(ContentFiles.Root, "Configs/0", file);

    /// <summary>
    /// The host's address, escaped to be a valid folder name, is part of the path, so copies from
    /// different hosts stay apart.
    /// </summary>
    public static string SavedPath(string file) =>
        Path.Combine(SavedConfigs.Root!, Uri.EscapeDataString(OutsideServices.Current.StaticGateBeta), file);

    public static void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Copies the real game's configuration to the simulated machine, with version 1 for each file.</summary>
    public void InstallGame()
    {
        var source = Path.Combine(_shippedContent, "Configs/0");
        foreach (var file in Directory.GetFiles(source, "*.json", SearchOption.AllDirectories))
            Write(ShippedPath(Path.GetRelativePath(source, file)), File.ReadAllText(file));

        // The braces in ${1}1 separate group 1 from the digit 1; $11 would mean group 11. An entry
        // with version 42 gets version 1, so an offer of 2 is newer.
        var versions = ShippedPath("version.json");
        Write(versions, Regex.Replace(File.ReadAllText(versions), "(\"version\": )[0-9]+", "${1}1"));
    }

    /// <summary>Runs the task to its end; each frame takes half a second of the player's time.</summary>
    public Task.State Run(Task task)
    {
        task.Launch();
        RunUntil(() => task.IsDone);
        return task.CurrentState;
    }

    /// <summary>
    /// Checks the condition before each step, so no time passes if it already holds. The limit
    /// counts real time, because simulated time runs as fast as the loop does.
    /// </summary>
    public void RunUntil(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(waited.Elapsed < SlowMachine.Timeout, "it does not end");
            _scheduler.Advance(500);
            Thread.Yield();
        }
    }

    /// <summary>
    /// The scheduler quits and the host closes before the settings are restored; the folder that
    /// they used is deleted last.
    /// </summary>
    public void Dispose()
    {
        _scheduler.Quit();
        _host.Close();
        OutsideServices.Current = new OutsideServices();
        Local.Dispose();
        SavedConfigs.Folder = null;
        ContentFiles.Root = _shippedContent;
        _scheduler.Dispose();
        ProcessState.Reset();
        _machine.Delete(recursive: true);
    }

    private async System.Threading.Tasks.Task Serve()
    {
        while (_host.IsListening)
        {
            HttpListenerContext visit;
            try
            {
                visit = await _host.GetContextAsync();
            }
            catch (Exception) when (!_host.IsListening)
            {
                // Closing the listener makes the pending wait throw, which is the normal end of
                // the loop.
                return;
            }

            var file = visit.Request.Url!.AbsolutePath["/beta/57/settings/".Length..];
            Requests.Enqueue(file);
            // Polls the simulated clock, which RunUntil moves on. Requests are answered one at a
            // time, so a later one also waits for this response.
            for (var response = Clock.Elapsed + ResponseTime; Clock.Elapsed < response;)
                await System.Threading.Tasks.Task.Delay(1);

            if (Hosted.TryGetValue(file, out var text))
                visit.Response.OutputStream.Write(Encoding.UTF8.GetBytes(text));
            else
                visit.Response.StatusCode = 404;

            visit.Response.Close();
        }
    }
}
