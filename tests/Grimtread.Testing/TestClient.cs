using System.Runtime.CompilerServices;
using Grimtread.Client.App;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.Scenes;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Collections;
using Vek.Core.Time;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Vek.Testing;

namespace Grimtread.Testing;

/// <summary>The real client without a window, at 60 frames a second of stepped time. Disposing it clears all process-wide state.</summary>
public sealed class TestClient : IDisposable
{
    private const float FrameSeconds = 1f / 60f;

    // The clock of a player's computer can be wrong, while that of the servers is right.
    private readonly FakeTimeProvider _time = new(DateTimeOffset.UtcNow + TimeSpan.FromHours(1));
    private readonly DirectoryInfo? _ownHome;
    private readonly string _homeBefore = UserFolder.Root;

    /// <summary>Initialises the client, without a scene, a configuration or a profile.</summary>
    /// <param name="home">The user folder, for a player who comes back; null for a temporary one.</param>
    public TestClient(ClientOptions? options = null, string? home = null)
    {
        ClientBootstrap.Reset();
        UserFolder.Root = home ?? (_ownHome = Directory.CreateTempSubdirectory("grimtread-client-")).FullName;
        Clock.Replace(_time);
        Random.Instance.Reseed(1);
        Host = new HeadlessHost { FrameDelta = FrameSeconds };
        (DeviceInfo.ApplicationVersion, DeviceInfo.Language) = ("1.0.0", "en");
        ClientBootstrap.Initialize(options ?? new ClientOptions());
    }

    public LogCapture Log { get; } = new();

    public HeadlessHost Host { get; }

    /// <summary>A client with the shipped configuration and a player who owns everything, in no scene.</summary>
    public static TestClient WithProfile()
    {
        var client = new TestClient();
        SandboxProfile.Load();
        return client;
    }

    /// <summary>A client in a running in-process battle: the countdown is over and the player's vehicle can drive.</summary>
    public static TestClient InBattle(SandboxBattle battle)
    {
        var client = WithProfile();
        try
        {
            battle.Start();
            client.RunUntilBattleStarts();
            return client;
        }
        catch
        {
            client.Dispose();
            throw;
        }
    }

    /// <summary>Enters the loading scene, as the desktop program does.</summary>
    public void Launch() => EngineScenes.Load(SceneName.LoadingScene.GetDescription());

    /// <summary>Steps one frame and waits as long in real time, for real servers.</summary>
    public void WaitFrame()
    {
        Step();
        Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            _time.Advance(TimeSpan.FromSeconds(1 / 60.0));
            Host.Step();
        }
    }

    /// <summary>
    /// Steps one frame of the given length. As in a window, the game sees at most 0.16 s of a stall, but the clock all of it.
    /// </summary>
    public void StepFrame(float seconds)
    {
        _time.Advance(TimeSpan.FromSeconds(seconds));
        Host.StepOnce(MathF.Min(seconds, FrameTime.FixedDelta * EngineHost.MaxFixedStepsPerFrame));
    }

    public void StepSeconds(float seconds) => Step((int)MathF.Round(seconds / FrameSeconds));

    /// <summary>Steps until the condition holds; fails with the log's errors when that takes too much of the game's time.</summary>
    public void RunUntil(Func<bool> condition, float maxSeconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var seconds = 0f; !condition(); seconds += FrameSeconds)
        {
            if (seconds > maxSeconds)
                throw Timeout(what);

            Step();
        }
    }

    /// <summary>Like <see cref="RunUntil"/>, but no faster than real time, for conditions that depend on real servers.</summary>
    public void WaitUntil(Func<bool> condition, float maxSeconds = 60, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        RunUntil(
            () =>
            {
                Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
                return condition();
            },
            maxSeconds,
            what);

    public void RunUntilBattleStarts() => RunUntil(() => BattleLifecycle.Instance.IsBattleStarted);

    public void Dispose()
    {
        ClientBootstrap.Reset();
        Log.Dispose();
        UserFolder.Root = _homeBefore;
        _ownHome?.Delete(recursive: true);
    }

    private TimeoutException Timeout(string what) =>
        new($"Never happened: {what}\n{string.Join('\n', Log.Errors.Distinct().Take(12))}"
            + $"\n...\n{string.Join('\n', Log.Lines.TakeLast(8))}");
}
