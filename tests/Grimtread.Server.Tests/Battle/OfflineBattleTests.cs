/*
 * Runs the offline battle server inside the test's process and plays on it through a real client.
 * The test class is itself the server's host, so calls to save a result or delete a passport end
 * up in a list that tests compare. Play puts the configuration and passport into the offline cache
 * and joins, Send launches one request, and Pass moves the fake clock and the client together.
 * Nothing happens between calls to Pass, as time comes only from there.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Grimtread.Server.Battle;
using Grimtread.Server.Battle.Offline;
using Grimtread.Server.Battle.Room;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Rooms;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Simulation.Rooms;
using Vek.Simulation.Servers;
using Vek.Simulation.World;
using Vek.Testing;

namespace Grimtread.Server.Tests.Battle;

/// <summary>The room inside the client's process, reached through the client's own network engine.</summary>
public sealed class OfflineBattleTests : IOfflineBattleHost, IDisposable
{
    private const int HeroId = 7;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly LogCapture _log = new();
    private readonly LocalClient _client;
    /// <summary>
    /// The host's calls as text, in the order they came, so that a test can check both their
    /// content and their sequence.
    /// </summary>
    private readonly List<string> _hostCalls = [];

    /// <summary>
    /// The content is loaded before the client and server are created. Passing this object as the
    /// host is what routes the server's calls to the two explicit methods below.
    /// </summary>
    public OfflineBattleTests()
    {
        BattleSetups.LoadShippedContent();
        _client = new LocalClient(_time);
        OfflineBattleServer.Start(new BattleContextInitializer("test", 0, this));
    }

    bool IOfflineBattleHost.IsDeveloper => true;

    // This client has no views to show the replicated objects with.
    private IEnumerable<string> Errors => _log.Errors.Where(error => !error.Contains("behaviour"));

    /// <summary>
    /// Only valid after Play, since the first application must have an instance with a room.
    /// </summary>
    private static GameWorld World =>
        ApplicationWrapper.Applications[0].CurrentInstance!.ContextStorage.GetContextList<RoomContext>()[0].GameWorldComponent.GameWorld;

    [Fact]
    public void A_solo_wave_battle_hands_its_result_to_the_client()
    {
        BattleFinishEvent? finish = null;
        var observer = new NetworkEventObserver<BattleFinishEvent>(received => finish = received);
        Play(BattleSetups.Create(GameMode.BattleIO, (HeroId, 1), (-1, 2), (-2, 2)));
        // Killing every enemy completes the first wave, and 6 seconds let the second begin. The
        // hero's death then ends the run, which is why wave 2 is saved.
        Send<BattleCheatRequest>(request => request.Code.Value = (byte)CheatType.BattleKillAll);
        Pass(6000);
        Send<BattleCheatRequest>(request => request.Code.Value = (byte)CheatType.BattleDie);
        observer.Unsubscribe();

        Assert.Equal(["delete token", "save wave 2"], _hostCalls);
        Assert.NotNull(finish);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Closing_the_game_ends_a_solo_wave_run_and_keeps_what_was_earned()
    {
        Play(BattleSetups.Create(GameMode.BattleIO, (HeroId, 1), (-1, 2), (-2, 2)));
        Send<BattleCheatRequest>(request => request.Code.Value = (byte)CheatType.BattleKillAll);
        Pass(6000);
        // The hero is still alive here, so leaving alone has to end the run. The host must see the
        // same calls as after a death.
        NetworkEngine.Instance.Disconnect(DisconnectCode.ClientLeaveServer);
        Pass(50);

        Assert.Equal(["delete token", "save wave 2"], _hostCalls);
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_tutorial_room_carries_out_the_clients_script()
    {
        // A copy is taken because the next line writes the hero's id into it, which must not
        // change the stored configuration.
        var tutorial = Model.Application.Get<TutorialConfigStorage>().GetCopyOfConfig()!;
        tutorial.SetHeroUserId(HeroId);
        Play(tutorial.Configuration);
        // The room begins with the hero alone: the bots appear only when the client's script asks
        // for them.
        var hero = Assert.Single(World.CharacterSystem.Characters);
        var script = GameConfigStorage.ConfigModel.Tutorial;
        foreach (var bot in script.Bots)
        {
            Send<SpawnTutorialUnitRequest>(unit =>
            {
                (unit.CharacterId.Value, unit.VehicleIdentifier.Value) = (bot.Identifier, bot.VehicleIdentifier);
                (unit.SpawnPosition.Value, unit.SpawnAngle.Value) = (new Vector2(bot.SpawnPoint.X, bot.SpawnPoint.Y), 0);
            });
        }

        var units = World.CharacterSystem.GetCharactersByTeamIndex(2);
        // The units keep the ids that the client chose and the order of the script, so later steps
        // can address them by those ids.
        Assert.Equal(script.Bots.Select(bot => bot.Identifier), units.Select(unit => unit.CharacterId));

        Send<TutorialMakeVehicleDamagedRequest>(request => request.CharacterId.Value = hero.CharacterId);
        // The request leaves 80 percent of the full health, rounded down: 1001 would become 800.
        Assert.Equal((int)(hero.MaxHealth * 0.8f), hero.Health);

        // The script names one bot whose destruction must leave a booster behind, and it has to be
        // the only collectable so far.
        World.HealthSystem.SetHealth(World.CharacterSystem.GetCharacterById(script.BoosterDropVehicleId)!, 0);
        Pass(100);
        Assert.True(Assert.Single(World.CollectableSystem.Collectables).IsBooster);

        // The booster is placed right on the hero, who picks it up without having to drive there.
        Send<SpawnTutorialCollectableRequest>(drop =>
            (drop.SpawnPosition.Value, drop.CollectableType.Value) = (hero.Position, (byte)CollectableType.Booster));
        Pass(1000);
        Assert.True(World.RequireSystem<AbilitySystem>().GetAbilityByCharacterId(hero.CharacterId)!.IsInfinite);
        // A tutorial is played without the host: no result is saved and no passport deleted.
        Assert.Empty(_hostCalls);
        Assert.Empty(Errors);
    }

    public void Dispose()
    {
        // The server stops before its client goes, and the shared process state is reset after
        // both. The log is released last, so it still covers the shutdown.
        OfflineBattleServer.Stop();
        _client.Dispose();
        ProcessState.Reset();
        _log.Dispose();
    }

    /// <summary>
    /// The first opponent's place serves as the wave number in the text, so a solo run that ends in
    /// wave 2 gives "save wave 2".
    /// </summary>
    void IOfflineBattleHost.SaveResults(BattleResult battleResult) => _hostCalls.Add("save wave " + battleResult.OpponentsResult![0].Place);

    void IOfflineBattleHost.DeletePassport(string passportToken) => _hostCalls.Add("delete " + passportToken);

    /// <summary>
    /// The cache must be filled before the client joins. The 3 seconds afterwards give the room
    /// time to start.
    /// </summary>
    private void Play(BattleConfiguration config)
    {
        OfflineModeCache.BattleConfiguration = config;
        OfflineModeCache.RoomPassport = new RoomPassport("local", 0, 1, "battle", "token", true, RoomCreationOptions.Default());
        _client.Join(HeroId, OfflineModeCache.RoomPassport);
        Pass(3000);
    }

    private void Send<T>(Action<T> fill)
        where T : INetworkRequest, new()
    {
        var request = new T();
        fill(request);
        // Launching isn't enough, as nothing is processed until frames run. The 200 milliseconds
        // let the server handle the request before the test looks at the result.
        new SendRequestTask(request).Launch();
        Pass(200);
    }

    /// <summary>
    /// Works in frames of 16 milliseconds and rounds up, so 50 run as four frames or 64
    /// milliseconds. The clock moves before each frame, so the client already sees the new time.
    /// </summary>
    private void Pass(int milliseconds)
    {
        for (var passed = 0; passed < milliseconds; passed += 16)
        {
            _time.Advance(TimeSpan.FromMilliseconds(16));
            _client.Frame(16);
        }
    }
}
