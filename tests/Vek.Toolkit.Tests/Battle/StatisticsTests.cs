/*
 * Checks the developer overlay with its message counter, and the controller that slows the game at
 * low frame rates. Both are fed by a battle stage that steps simulated frames, so the expected
 * rates are exact. The managers and speed settings are global, which is why the settings are put
 * back on disposal.
 */
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Client.TimeSync;
using Vek.Core.Registry;
using Vek.Engine.UI;
using Vek.Simulation.Messages;
using Vek.Toolkit.Battle;

namespace Vek.Toolkit.Tests.Battle;

public sealed class StatisticsTests : IDisposable
{
    private readonly BattleStage _stage = new();

    public void Dispose()
    {
        GameSpeedController.Settings = new GameSpeedSettings([], 1, 1);
        _stage.Dispose();
    }

    [Fact]
    public void Developers_see_the_connection_and_the_frames()
    {
        ClientInitialization.Init();
        GlobalContext.Instance.Add<GameServerManager>();
        GlobalContext.Instance.Add<Hero>();
        GlobalContext.Instance.Add<PingManager>();
        PingManager.Instance.PushPing(25);
        StatisticsOverlayWidget.Create();
        // The second call must not add another overlay; Assert.Single below fails if two texts
        // exist.
        StatisticsOverlayWidget.Create();
        for (var i = 0; i < 30; i++)
            _stage.Client.Receive(new GameInfoEvent());

        // Slightly more than a second closes the counting window with all 30 messages in it; the
        // next window receives none and reads 0.
        _stage.Pass(1040);
        Assert.Equal(30, StatisticsManager.Instance.GameInfoRerSecond);
        Assert.Equal("[+][OFFLINE][ID:100][P:25ms][FPS:50]", Assert.Single(Engine.Scenes.EngineScenes.Find<Text>()).Value);
        _stage.Pass(1040);
        Assert.Equal(0, StatisticsManager.Instance.GameInfoRerSecond);
    }

    [Fact]
    public void The_game_slows_down_at_a_low_frame_rate()
    {
        GameSpeedController.Settings = new GameSpeedSettings([new GameSpeedMargin(20, 60, 0.6f, 1)], ChangeSpeed: 2, DeltaFps: 1);
        var controller = GameSpeedController.Instance;
        Assert.Equal(1, controller.GameSpeed);
        _stage.Pass(2000); // 50 frames a second
        Assert.Equal(50, controller.CurrentFPS, 0.1f);
        _ = controller.GameSpeed;
        _stage.Pass(4000);
        // 50 frames lie at (50 - 20) / (60 - 20) = 0.75 of the margin, giving 0.6 + 0.4 * 0.75 =
        // 0.9, and times 0.9 that is 0.81.
        Assert.Equal((0.6f + 0.4f * 0.75f) * 0.9f, controller.SpeedCoef, 0.011f);
        Assert.Same(controller, GameSpeedController.Instance);
    }
}
