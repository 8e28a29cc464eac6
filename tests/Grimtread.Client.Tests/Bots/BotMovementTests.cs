using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Nodes;
using Grimtread.Client.Bots.Nodes.Movement;
using Grimtread.Client.Bots.Nodes.Pursuit;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Tests.Bots;

public sealed class BotMovementTests : IDisposable
{
    private readonly BotArena _arena = new();

    private FakeCharacter Bot => _arena.Self;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void Steering_builds_up_smoothly_and_ends_near_the_destination()
    {
        var node = new MoveToPoint(_arena, new Vector2(1.6f, 0), direct: false);
        Assert.Equal(Result.Running, _arena.Run(node));
        Assert.Equal(0.2f, Bot.MoveInput.x, 0.001f);
        _arena.Run(node, 300);
        Assert.Equal(1, Bot.MoveInput.x, 0.01f);

        Bot.Position = new(0.2f, 0);
        Assert.Equal(Result.Success, _arena.Run(node));
        Assert.True(Bot.MoveInput.IsZero);
    }

    [Fact]
    public void A_route_goes_on_after_an_interruption_and_starts_over_at_its_end()
    {
        Vector2[] points = [new(20, 0), new(20, 20), new(0, 20)];
        var route = new FollowRoute(_arena, points);
        Bot.Position = points[0];
        Assert.Equal(Result.Running, _arena.Run(route));

        route.OnExit();
        _arena.Run(route, 300);
        Assert.True(Bot.MoveInput.y > 0.9f);

        Bot.Position = points[1];
        _arena.Run(route);
        Bot.Position = points[2];
        Assert.Equal(Result.Success, _arena.Run(route));
        Bot.Position = Vector2.Zero;
        _arena.Run(route, 300);
        Assert.True(Bot.MoveInput.x > 0.9f);
    }

    [Fact]
    public void A_bot_of_the_first_battle_counts_as_arrived_when_the_player_stands_in_its_way()
    {
        _arena.GameMode = GameMode.Tutorial;
        _arena.AddEnemy(0, 8, isHero: true);
        var drive = new MoveToPoint(_arena, new Vector2(0, 10), direct: true);
        Assert.Equal(Result.Running, _arena.Run(drive, 300));

        Bot.Position = new(0, 4);
        Assert.Equal((Result.Success, true), (_arena.Run(drive), Bot.MoveInput.IsZero));
    }

    [Theory]
    [InlineData(3, 30, true)]
    [InlineData(3, 60, false)]
    [InlineData(7, 30, false)]
    public void A_patrol_halts_only_for_an_enemy_close_ahead(float distance, float angle, bool halts)
    {
        _arena.Points.PatrolPoints = [new(0, 1000)];
        var position = (Vector2.Up * distance).Rotated(angle);
        _arena.AddEnemy(position.x, position.y);

        Assert.Equal(Result.Running, _arena.Run(new IOPatrol(_arena), 100));
        Assert.Equal(halts, Bot.MoveInput.IsZero);
    }

    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 9)]
    public void In_battle_royal_a_bot_closes_in_unless_its_vehicle_keeps_its_distance(bool keepsDistance, float closest)
    {
        Bot.Standoff = keepsDistance ? new(0.6f, 0.9f) : null;
        var enemy = _arena.AddEnemy(0, 15);
        var pursuit = new BattleRoyalPursuitEnemy(_arena);
        for (var i = 0; i < 500; i++)
        {
            _arena.Run(pursuit, 10);
            Bot.Position += Bot.MoveInput * 0.1f;
        }

        Assert.Equal(closest, Vector2.Distance(Bot.Position, enemy.Position), 0.1f);
    }

    [Fact]
    public void A_bot_does_not_leave_the_safe_area_to_keep_its_distance()
    {
        Bot.Standoff = new(0.6f, 0.9f);
        _arena.AddEnemy(0, 4);
        _arena.Points.PatrolPoints = [new(0, -4)];
        _arena.LimitSafeArea(radius: 8);
        for (var start = 0; start < 20; start++)
        {
            Bot.Position = Vector2.Zero;
            var pursuit = new BattleRoyalPursuitEnemy(_arena);
            for (var i = 0; i < 100; i++)
            {
                _arena.Run(pursuit, 10);
                Bot.Position += Bot.MoveInput * 0.1f;
                Assert.InRange(Bot.Position.Length, 0, 8);
            }
        }
    }

    [Fact]
    public void Allies_that_start_side_by_side_take_different_ways_once()
    {
        _arena.Points.AdvancePoints = [new(30, 0), new(0, 20)];
        var first = new SpreadOut(_arena);
        _arena.Run(first, 300);
        Assert.True(Bot.MoveInput.y > 0.9f);
        _arena.Run(new SpreadOut(_arena), 300);
        Assert.True(Bot.MoveInput.x > 0.9f);

        first.OnExit();
        Assert.Equal(Result.Success, _arena.Run(first));
    }

    [Fact]
    public void A_detour_leads_away_from_a_human_and_ignores_bots()
    {
        _arena.AddEnemy(0, -1);
        var detour = new DetourEnemy(_arena);
        Assert.Equal(Result.Fail, _arena.Run(detour));

        detour.OnExit();
        _arena.AddEnemy(2, 0, isHero: true);
        _arena.Run(detour, 200);
        Assert.True(Bot.MoveInput.x < -0.8f);
    }

    [Theory]
    [InlineData(3f, Result.Fail)]
    [InlineData(3.2f, Result.Running)]
    public void A_bot_that_crawls_for_a_second_and_a_half_gives_up(float speed, Result expected)
    {
        Bot.InstantVelocity = new(speed, 0);
        var check = new CheckFreeze(_arena);

        Assert.Equal(Result.Running, _arena.Run(check, 1500));
        Assert.Equal(expected, _arena.Run(check, 10));
    }

    [Fact]
    public void An_initial_delay_happens_once_and_an_endless_wait_not_at_all()
    {
        var delay = new InitialDelay(2);
        Assert.Equal(Result.Running, _arena.Run(delay, 500));
        delay.OnExit();

        Assert.Equal(Result.Success, _arena.Run(delay));
        Assert.Equal(Result.Success, _arena.Run(new WaitTime(float.MaxValue)));
    }

    [Fact]
    public void The_start_signal_survives_a_garbage_collection_and_does_not_reach_a_cleaned_node()
    {
        var (waiting, cleaned) = (new WaitStartEvent(), new WaitStartEvent());
        cleaned.Cleanup();
        GC.Collect();
        Assert.Equal(Result.Running, waiting.Process());

        new StartBotsEvent().Launch();
        Assert.Equal((Result.Success, Result.Running), (waiting.Process(), cleaned.Process()));
    }
}
