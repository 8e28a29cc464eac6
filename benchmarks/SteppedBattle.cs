using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;

namespace Grimtread.Bench;

/// <summary>The real client in a team deathmatch of ten, with bots, HUD and the battle server in the process, on stepped time.</summary>
internal sealed class SteppedBattle : SteppedClient
{
    private const float MaxStartSeconds = 30;

    // Long enough for the teams to meet.
    private const int WarmUpFrames = 360;

    private int _frame;

    /// <param name="killsRequired">The kills that end the battle; null for the shipped number.</param>
    public SteppedBattle(Action<float> stepHost, int? killsRequired = null)
        : base(stepHost)
    {
        if (killsRequired != null)
            GameConfigStorage.ConfigModel.TeamDeathmatch.KillsRequired = killsRequired.Value;

        new SandboxBattle(GameMode.TeamDeathmatch).Start();
        while (!BattleLifecycle.Instance.IsBattleStarted)
        {
            if (_frame * FrameSeconds > MaxStartSeconds)
                throw new InvalidOperationException("The battle did not start.");
            Step();
        }

        for (var i = 0; i < WarmUpFrames; i++)
            Step();
    }

    /// <summary>Returns the sorted frame times, and the garbage (bytes) and processor time per frame. Times are milliseconds.</summary>
    /// <param name="stepHost">Runs one frame of the current host, which is disposed at the end.</param>
    public static (double[] FrameTimes, double Garbage, double ProcessorTime) Run(Action<float> stepHost, int frames)
    {
        using var battle = new SteppedBattle(stepHost);
        var result = battle.Measure(frames);
        if (BattleLifecycle.Instance.RoundState != RoundState.Battle)
            throw new InvalidOperationException("The battle ended during the measurement.");

        return result;
    }

    public override void Step()
    {
        Play(_frame++);
        base.Step();
    }

    // The player weaves toward the middle of the map and clicks ahead once a second, so that the camera looks at the fight.
    private static void Play(int frame)
    {
        Hold(Key.W, CharacterObjectManager.Instance.GetHeroCharacter()?.Position2d.y < -4);
        Hold(Key.A, frame % 240 < 50);
        Hold(Key.D, frame % 240 is >= 120 and < 170);
        Mouse.MoveTo(new Vector2(DeviceInfo.ScreenWidth * 0.5f, DeviceInfo.ScreenHeight * 0.7f));
        if (frame % 60 == 0)
            Mouse.Press(MouseButton.Left);
        else if (frame % 60 == 30)
            Mouse.Release(MouseButton.Left);
    }

    private static void Hold(Key key, bool isHeld)
    {
        if (isHeld && !Keyboard.IsDown(key))
            Keyboard.Press(key);
        else if (!isHeld && Keyboard.IsDown(key))
            Keyboard.Release(key);
    }
}
