/*
 * Launches the game as a child process three times against one temporary home folder and reports
 * when certain lines appeared in its output. Before that, it prepares the folder: a first launch
 * provides the servers, while a headless client in this process enters the lobby and leaves its
 * settings to be copied. Game stamps output lines as they arrive, and WaitFor looks them up by
 * text.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Grimtread.Client.App;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model;
using Grimtread.Model.Tutorials;
using Vek.Engine.Hosting;
using Vek.Engine.Storage;
using Vek.Testing;

namespace Grimtread.Bench;

/// <summary>Starts the real desktop program, with its own servers, for a player who has finished the tutorial.</summary>
public sealed class StartBench : Bench
{
    private const int Runs = 3;

    /// <summary>
    /// Applies separately to each wait for a line, to the headless client and to the shutdown, so
    /// one run may take several times as long.
    /// </summary>
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(40);

    public override string Name => "start";

    public override string Summary => "seconds from the start of the process to a lobby that takes input (returning player, own servers)";

    public override void Run()
    {
        var home = Directory.CreateTempSubdirectory("grimtread-bench-");
        try
        {
            CreateReturningPlayer(home.FullName);
            // ToList launches the game here, exactly three times. A lazy sequence would launch it
            // again for every figure below.
            var runs = Enumerable.Range(0, Runs).Select(_ => Measure(home.FullName)).ToList();
            // With three runs the index is 1, the middle of the sorted values.
            Figure("loading screen, median", runs.Select(run => run.Loading).Order().ElementAt(Runs / 2), "s");
            Figure("servers ready, median", runs.Select(run => run.Servers).Order().ElementAt(Runs / 2), "s");
            Figure("lobby, slowest", runs.Max(run => run.Lobby), "s");
            Figure("lobby, median", runs.Select(run => run.Lobby).Order().ElementAt(Runs / 2), "s");
        }
        finally
        {
            home.Delete(recursive: true);
        }
    }

    private static (double Loading, double Servers, double Lobby) Measure(string home)
    {
        using var game = new Game(home);
        return (game.WaitFor("start :: loading screen shown"), game.WaitFor("servers :: ready"), game.WaitFor("start :: lobby shown"));
    }

    // The game itself only provides the servers here; a headless client creates the account and leaves its settings behind.
    private static void CreateReturningPlayer(string home)
    {
        // Kept in a variable because the server configuration and the headless client's address
        // must name the same port.
        var masterPort = FreePort.Tcp();
        File.WriteAllText(Path.Combine(home, "server.json"), $$"""
            {
              "data_server": { "port": {{FreePort.Tcp()}}, "password": "for this benchmark" },
              "master_server": { "port": {{masterPort}} },
              "engine": {
                "lobby": { "udp_port": {{FreePort.Udp()}} },
                "battle": { "udp_port": {{FreePort.Udp()}} }
              }
            }
            """);
        UserFolder.Root = Path.Combine(home, "headless");
        OutsideServices.Current = OutsideServices.Current with { ApiGateDevelopment = $"http://127.0.0.1:{masterPort}" };
        // The block disposes the game, and so waits for its shutdown, before the settings are
        // copied below.
        using (var game = new Game(home))
        {
            game.WaitFor("servers :: ready");
            EnterLobbyHeadless();
        }

        File.Copy(Path.Combine(UserFolder.Root, "settings.json"), Path.Combine(home, "settings.json"), overwrite: true);
    }

    private static void EnterLobbyHeadless()
    {
        var console = Console.Out;
        Console.SetOut(TextWriter.Null);
        var host = new HeadlessHost();
        ClientBootstrap.Start(new ClientOptions());
        StoredSettings.SetInt("isApplied", 1);
        LocalProfile.Instance.Tutorial.CurrentStage = (byte)TutorialStageType.Completed;
        // Nothing else steps the host, so this loop runs its frames, with a 5 ms pause between
        // them, until the lobby scene is current.
        for (var waiting = Stopwatch.StartNew(); SceneManager.CurrentScene != SceneName.LobbyScene; Thread.Sleep(5))
        {
            if (waiting.Elapsed > Timeout)
                throw new TimeoutException("The headless client has not reached the lobby");

            host.Step();
        }

        ClientBootstrap.Reset();
        Console.SetOut(console);
    }

    /// <summary>The running game process, with the time at which it printed each line.</summary>
    private sealed class Game : IDisposable
    {
        /// <summary>
        /// Output arrives on another thread while WaitFor reads the lines, hence a concurrent
        /// collection.
        /// </summary>
        private readonly ConcurrentQueue<(double Seconds, string Text)> _lines = new();
        private readonly Process _process;

        public Game(string home)
        {
            var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "grimtread.dll")])
            {
                RedirectStandardOutput = true,
                Environment = { [HomeFolder.Variable] = home },
            };
            // Started before the process, so the times include creating it.
            var sinceStart = Stopwatch.StartNew();
            _process = Process.Start(start)!;
            // Data is null once the output ends; it is stored as an empty string, so Text is null
            // only in the default tuple that WaitFor tests for.
            _process.OutputDataReceived += (_, line) => _lines.Enqueue((sinceStart.Elapsed.TotalSeconds, line.Data ?? ""));
            _process.BeginOutputReadLine();
        }

        /// <summary>
        /// Returns when the line arrived, not when it was found, so the 50 ms polling does not blur
        /// the figure and lines already printed are found too. Gives up early if the process exits.
        /// </summary>
        public double WaitFor(string text)
        {
            for (var waiting = Stopwatch.StartNew(); waiting.Elapsed < Timeout && !_process.HasExited; Thread.Sleep(50))
            {
                if (_lines.FirstOrDefault(line => line.Text.Contains(text, StringComparison.Ordinal)) is { Text: not null } found)
                    return found.Seconds;
            }

            throw new TimeoutException($"The game has not printed \"{text}\" but:\n{string.Join('\n', _lines.Select(line => line.Text))}");
        }

        // In order, so that the servers save the player and free their ports.
        public void Dispose()
        {
            // Process.Kill would end the game at once, so it gets a TERM signal first; the forced
            // kill of the whole tree follows only after the timeout.
            Process.Start("kill", ["-TERM", $"{_process.Id}"]).WaitForExit();
            if (!_process.WaitForExit(Timeout))
                _process.Kill(entireProcessTree: true);

            _process.Dispose();
        }
    }
}
