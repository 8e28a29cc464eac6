/*
 * Replays a ram as a lagging client lives it and checks that the server still grants the damage.
 * The rammer drives until it sees the victim within reach, in a view that is older than the
 * victim's true position, then waits out the latency and the resending before its collision
 * request goes in. Step runs one frame and feeds both delays, each of them a queue of constant
 * length.
 */
using Grimtread.Model;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

/// <summary>An honest client at 150 ms round trip, whose report of a ram is lost and sent again.</summary>
public sealed class LaggingRamTests
{
    private const int FrameMs = 11;
    private const int LatencyMs = 75;
    private const int ResendMs = 340;
    private const int InterpolationMs = 100;

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankHeavy04, 0.4f, 0)]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun, 1, 0)]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun, 1, -1)]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun, 1, 0.5f)]
    public void Its_ram_counts(VehicleConfig.Identifier type, float rammerSpeed, float victimSpeed)
    {
        using var server = new TestBattleServer();
        var players = server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, type, (1, 1), (2, 2)));
        var (rammer, victim) = (server.Vehicle(1), server.Vehicle(2));
        var (rammerX, victimX) = (-10f, 0f);
        server.Move(players[0], new Vector2(rammerX, 0));
        server.Move(players[1], new Vector2(victimX, 0));
        // (75 + 100) / 11 gives 15 old positions of the victim, and 75 / 11 gives 6 empty reports,
        // so a movement report reaches the server six frames, or 66 ms, after it was made.
        var views = new Queue<float>(Enumerable.Repeat(0f, (LatencyMs + InterpolationMs) / FrameMs));
        var arriving = new Queue<Action>(Enumerable.Repeat(() => { }, LatencyMs / FrameMs));

        while (views.Peek() - rammerX > rammer.Size.y)
        {
            rammerX += rammerSpeed * rammer.MaxSpeed * FrameMs / 1000;
            victimX += victimSpeed * victim.MaxSpeed * FrameMs / 1000;
            Step();
        }

        // The rammer stands still for these 38 frames while the victim drives on, so by the time
        // of the request they may be far from where the ram was seen.
        for (var passed = 0; passed < LatencyMs + ResendMs; passed += FrameMs)
        {
            victimX += victimSpeed * victim.MaxSpeed * FrameMs / 1000;
            Step();
        }

        players[0].Request<VehicleCollisionRequest>(request =>
        {
            (request.FirstCharacterId.Value, request.FirstVehicleDamageModifier.Value) = (rammer.CharacterId, 1);
            (request.SecondCharacterId.Value, request.SecondVehicleDamageModifier.Value) = (victim.CharacterId, 1);
            request.CollisionDirection.Value = Vector2.Right;
        });
        server.Pass(33);
        Assert.True(victim.Health < victim.MaxHealth);

        void Step()
        {
            views.Enqueue(victimX);
            views.Dequeue();
            // Copied because the report runs frames later. Had it captured rammerX and victimX
            // themselves, it would send the positions of that later moment and hide the lag.
            var (rammerNow, victimNow, timestamp) = (rammerX, victimX, TimeInfo.GlobalTimestamp);
            arriving.Enqueue(() =>
            {
                Report(players[0], rammer, rammerNow, timestamp);
                Report(players[1], victim, victimNow, timestamp);
            });
            arriving.Dequeue()();
            server.Pass(FrameMs);
        }
    }

    private static void Report(TestPlayer player, Vehicle vehicle, float x, long timestamp) =>
        player.Request<CharacterMovementRequest>(request =>
        {
            request.Movement.CharacterId.Value = vehicle.CharacterId;
            request.Movement.Position.Value = new Vector2(x, 0);
            request.Movement.Direction.Value = Vector2.Right;
            request.Movement.Timestamp.Value = timestamp;
        });
}
