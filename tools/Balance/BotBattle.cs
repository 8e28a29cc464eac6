using Grimtread.Client.App;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Results;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Network.Client;
using Application = Grimtread.Model.Application;

namespace Grimtread.Tools.Balance;

/// <summary>One whole battle between two teams of bots in the real client, without a window and on stepped time.</summary>
/// <param name="Vehicles">One for each bot. The bots join the two teams in turn.</param>
public sealed record BotBattle(GameMode Mode, MapConfig.Identifier Map, IReadOnlyList<VehicleConfig.Identifier> Vehicles, int Seed)
{
    private const BotConfig.BotDifficulty.Level Difficulty = BotConfig.BotDifficulty.Level.Level4;
    private const int FrameMilliseconds = 20;
    private const int MaxExtraSeconds = 60;

    // Bots only run on a player's client, so that player waits in a team without bots, far outside the map.
    private const byte SpectatorTeam = byte.MaxValue;
    private const float SpectatorX = 300f;

    /// <param name="onFrame">Called after each frame of the running battle.</param>
    public BattleResult Play(Action onFrame)
    {
        ClientBootstrap.Reset();

        // Battle royal hands out the spawn points in turn, from one that depends on the second. From this one, the player gets the last.
        var time = new FakeTimeProvider(DateTimeOffset.UnixEpoch.AddYears(55).AddSeconds(Vehicles.Count - 1));
        Clock.Replace(time);
        Random.Instance.Reseed(Seed);
        var host = new HeadlessHost { FrameDelta = FrameMilliseconds / 1000f };
        try
        {
            var maxSeconds = Start().RoundTime + MaxExtraSeconds;
            BattleResult? result = null;
            _ = new NetworkEventObserver<BattleFinishEvent>(
                e => result = e.IsIntermediateResult.ValueOrDefault ? null : e.BattleResult.Value);
            for (var frame = 0; result == null; frame++)
            {
                if (frame * host.FrameDelta > maxSeconds)
                    throw new TimeoutException($"The battle with the seed {Seed} did not end");

                time.Advance(TimeSpan.FromMilliseconds(FrameMilliseconds));
                host.Step();
                if (BattleLifecycle.Instance.IsBattleStarted)
                    onFrame();
            }

            if (Mode == GameMode.BattleRoyal)
                return result;

            // The sectors mode names no winner when there are three teams.
            var scores = BattleLifecycle.Instance.RoundScoreController.TeamsScore;
            result.VictoryTeamIndex = Math.Sign(scores.GetValueOrDefault(Teams.First) - scores.GetValueOrDefault(Teams.Second)) switch
            {
                1 => Teams.First,
                -1 => Teams.Second,
                _ => Teams.None,
            };
            return result;
        }
        finally
        {
            ClientBootstrap.Reset();
        }
    }

    private MapConfig Start()
    {
        ClientBootstrap.Initialize(new ClientOptions { Environment = Model.Environment.Beta });
        SandboxProfile.Load();
        var map = Application.Get<MapConfigStorage>().GetConfig(Map)!;
        map.SpawnPoints.Add(new MapConfig.SpawnPoint { X = SpectatorX, TeamIndex = SpectatorTeam });
        var gameplay = GameConfigStorage.ConfigModel.Gameplay;
        gameplay.InaсtiveWarningTimeout = gameplay.InaсtiveKickTimeout = short.MaxValue;

        var sandbox = new SandboxBattle(Mode) { Map = Map, BotVehicles = Vehicles, BotCount = Vehicles.Count };
        var battle = sandbox.CreateConfiguration();
        var spectator = battle.BattleOpponents![0];
        (spectator.TeamIndex, spectator.BotDifficulty) = (SpectatorTeam, Difficulty);
        sandbox.Start(battle);
        return map;
    }
}
