/*
 * Feeds single server messages into a connected client and checks the characters, shots, entities
 * and views that it builds from them, as well as the requests that it sends. The constructor
 * brings the client to the point where a battle can begin: it connects, receives the
 * configurations and confirms them. After that, tests pass in messages made by the small helpers
 * at the end and look at the managers, which are reached through static instances, or at the list
 * of sent operations. The order and timestamps of the messages matter in several tests.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Configurations;
using Vek.Simulation.Messages;
using Vek.Simulation.Tests.Entities;
using Vek.Testing;
using CharacterDestroyedEvent = Vek.Simulation.Messages.CharacterDestroyedEvent;

namespace Vek.Simulation.Tests.Client;

/// <summary>Tests how a client handles individual server messages, and what it sends.</summary>
public sealed class ClientBattleTests : IDisposable
{
    private readonly LocalClient _client = new(new FakeTimeProvider(DateTimeOffset.UnixEpoch.AddYears(55)));
    private readonly List<INetworkOperation> _sent = [];

    public ClientBattleTests()
    {
        // Subscribed before connecting, so that the check below covers everything the client sends
        // up to its confirmation.
        _client.OnSent += _sent.Add;
        _client.Connect();
        var characters = new CharacterConfigStorage();
        characters.AddConfig(1, new CharacterConfig { ConfigId = 1, Speed = 10, MaxHealth = 100 });
        var ammo = new AmmoConfigStorage();
        ammo.AddConfig(5, new BulletConfig { ConfigId = 5, Range = 20, Speed = 10 });
        var entities = new EntityConfigStorage();
        entities.AddConfig(12, new FlagConfig { EntityConfigId = 12 });
        // The ids 1, 5 and 12 that are registered here are the ones that the messages in the tests
        // refer to.
        _client.Receive(new BattleConfigurationEvent
        {
            CharacterConfigStorage = { Value = characters.Serialize() },
            AmmoConfigStorage = { Value = ammo.Serialize() },
            CollectableConfigStorage = { Value = new CollectableConfigStorage().Serialize() },
            EntityConfigStorage = { Value = entities.Serialize() },
        });
        Assert.IsType<ConfirmConfigRequest>(Assert.Single(_sent));
        // The confirmation is dropped so that a test can expect its own request to be the single
        // one.
        _sent.Clear();
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_character_is_removed_after_its_last_state_and_the_dead_do_not_leak_into_the_next_battle()
    {
        _client.Receive(Info(Character(7, health: 100)));
        // The event only announces the end. The character stays until a state with health 0
        // arrives, so its last state can still be applied, and a report that doesn't mention it in
        // between changes nothing.
        _client.Receive(new CharacterDestroyedEvent { CharacterId = { Value = 7 } });
        _client.Receive(Info()); // an older event that arrives out of order
        Assert.NotNull(CharacterManager.Instance.GetCharacter(7));
        _client.Receive(Info(Character(7, health: 0)));
        Assert.Null(CharacterManager.Instance.GetCharacter(7));

        _client.Receive(Info(Character(8, health: 100)));
        _client.Receive(new CharacterDestroyedEvent { CharacterId = { Value = 8 } });
        // Character 8 has been announced as destroyed but its last state never came. Clearing must
        // forget the announcement too, or the 8 of the next battle would vanish at its first
        // report of health 0.
        GameplayManager.Instance.Clear();
        Assert.Null(CharacterManager.Instance.GetCharacter(8));
        _client.Receive(new CharacterDestroyedEvent { CharacterId = { Value = 9 } }); // a character unknown to this client
        foreach (var newcomer in new[] { 8, 9 })
        {
            _client.Receive(Info(Character(newcomer, health: 100)));
            // Health 0 without an announcement doesn't remove a character. That both newcomers
            // survive shows that neither the cleared announcement for 8 nor the one for the then
            // unknown 9 was kept.
            _client.Receive(Info(Character(newcomer, health: 0))); // not yet announced
            Assert.NotNull(CharacterManager.Instance.GetCharacter(newcomer));
        }
    }

    [Fact]
    public void Updates_for_unknown_objects_create_nothing()
    {
        using var log = new LogCapture();
        // Neither message names a configuration, so there is nothing to build the object from.
        // Such updates are dropped silently, without an error in the log.
        _client.Receive(Info(new CharacterInfoParam { CharacterId = { Value = 7 }, Position = { Value = Vector2.One } }));
        _client.Receive(Info(ammo: new AmmoInfoParam { AmmoId = { Value = 3 }, IsAlive = { Value = true } }));

        Assert.Empty(CharacterManager.Instance.Storage.Characters);
        Assert.Null(AmmoManager.Instance.GetAmmo(3, searchInHistory: true));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void An_entity_takes_from_a_late_event_only_what_no_newer_one_has_changed()
    {
        Flag.Register(EntityManager.Instance.Factory);
        Receive(timestamp: 100, height: 1);
        Receive(timestamp: 300, height: 3);
        // Arrives last but lies between the other two in time. Its height of 2 loses against the 3
        // from timestamp 300, while its position is taken, because no newer event has set one.
        Receive(timestamp: 200, height: 2, position: Vector2.One);

        var flag = Assert.IsType<Flag>(EntityManager.Instance.GetEntity(_ => true));
        Assert.Equal((3f, Vector2.One), (flag.Height, flag.Position));

        void Receive(long timestamp, float height, Vector2? position = null)
        {
            var update = new EntityParam { EntityId = { Value = 1 }, EntityConfigId = { Value = 12 } };
            update.SetProperty(FlagReporter.HeightKey, height);
            if (position != null)
                update.SetProperty(FlagReporter.PositionKey, position.Value);

            var info = new GameInfoEvent { Timestamp = { Value = timestamp } };
            info.Entities.Add(update);
            _client.Receive(info);
        }
    }

    [Fact]
    public void Damage_refers_to_its_shot_whether_that_is_new_or_recently_ended()
    {
        var shots = new List<Ammo?>();
        using var observer = new Damages(shots);
        _client.Receive(Info(Character(7, health: 100)));

        // It hits in the tick in which it is fired: reported as new, with its damage, and never as alive.
        _client.Receive(Info(ammo: Shot(1), damage: Damage(1)));
        Assert.Null(AmmoManager.Instance.GetAmmo(1, searchInHistory: false));
        // Shots 2 to 31 are thirty further shots that end at once, which is just enough to push
        // shot 1 out of the history while shot 2 is still in it.
        for (short i = 2; i <= 31; i++)
            _client.Receive(Info(ammo: Shot(i)));

        _client.Receive(Info(damage: Damage(2)));
        _client.Receive(Info(damage: Damage(1))); // thirty others have ended since
        // The first entry comes from the message that held both the shot and its damage, so shots
        // must be handled before damages. The last one is null: the damage event is still raised
        // when its shot is no longer known.
        Assert.Equal([1, 2, null], shots.Select(shot => shot?.AmmoId));
    }

    [Fact]
    public void The_first_creator_that_handles_a_character_creates_its_view()
    {
        static ICharacterBehaviour? Decline(Character character) => null;
        var view = new VehicleView();
        // Returning null passes the character on to the next creator. For character 9 both
        // decline, which leaves it without a view and logs an error.
        ICharacterBehaviour? Show(Character character) => character.CharacterId == 7 ? view : null;
        CharacterBehaviourCreateDelegate.Add(Decline);
        CharacterBehaviourCreateDelegate.Add(Show);
        using var log = new LogCapture();
        _client.Receive(Info(Character(7, health: 100)));
        _client.Receive(Info(Character(9, health: 100)));
        // The creators are registered through static methods, so they are taken out again once the
        // two characters have been received.
        CharacterBehaviourCreateDelegate.Remove(Decline);
        CharacterBehaviourCreateDelegate.Remove(Show);

        Assert.Same(view, CharacterManager.Instance.GetCharacterBehaviour(7));
        Assert.EndsWith("create behaviour failed, behaviour == null, character owner id 1, character id = 9", Assert.Single(log.Errors));
        // Destroying the character also ends its view and removes it from the storage.
        CharacterManager.Instance.Storage.DestroyCharacter(7);
        Assert.False(view.IsAlive);
        Assert.Empty(CharacterManager.Instance.Storage.CharacterBehaviours);
    }

    [Theory]
    [InlineData(CharacterProperty.Health, 50, "Health", null)]
    [InlineData(CharacterProperty.ImmortalPeriod, 2, "ImmortalPeriod", null)]
    [InlineData(CharacterProperty.OwnerId, 300, "OwnerId", "Use byte value for such CharacterProperty -> OwnerId")]
    [InlineData(CharacterProperty.SpeedMultiplier, 2, null, "Use float value for such CharacterProperty -> SpeedMultiplier")]
    public void Integer_changes_apply_to_integer_properties(CharacterProperty property, int value, string? field, string? error)
    {
        using var log = new LogCapture();
        _client.Battle.SetCharacterProperty(7, property, value);

        // A request goes out in all four cases, even when an error is logged. For SpeedMultiplier
        // it contains none of the four fields, because an integer isn't accepted there.
        var request = Assert.IsType<CharacterSetPropertyRequest>(Assert.Single(_sent));
        (string Name, bool IsSet)[] fields =
        [
            ("Health", request.Health.IsInitialized), ("ImmortalPeriod", request.ImmortalPeriod.IsInitialized),
            ("OwnerId", request.OwnerId.ValueOrDefault == 44), ("SpeedMultiplier", request.SpeedMultiplier.IsInitialized),
        ];
        // OwnerId counts as set only if it is 44: the 300 is reduced to a byte, 300 - 256 = 44,
        // and is sent along with the logged error. SingleOrDefault also fails the test if more
        // than one field is set.
        Assert.Equal(field, fields.SingleOrDefault(known => known.IsSet).Name);
        Assert.Equal(error, log.Errors.SingleOrDefault()?["[Error] ".Length..]);
    }

    [Fact]
    public void A_volley_is_sent_only_when_it_is_complete()
    {
        var gun = _client.Battle.GetAmmoConfig(5);
        var shooter = new Character(new CharacterConfig()) { CharacterId = 7 };
        Vector2[] three = [Vector2.Zero, Vector2.One, Vector2.Up];
        using var log = new LogCapture();
        // The first call gives two entries where the point arrays have three, the next two pass
        // null for an array, and the last has no config. Each logs one message, compared below in
        // the order of the calls, and nothing is sent.
        _client.Battle.InstantiateGroupAmmo(shooter, gun, [0, 1], three, three, [0], false, null, null);
        _client.Battle.InstantiateGroupAmmo(shooter, gun, [0, 1, 2], three, null, [0], false, null, null);
        _client.Battle.InstantiateGroupAmmo(shooter, gun, null, three, three, [0], false, null, null);
        _client.Battle.InstantiateGroupAmmo(shooter, null, [0, 1, 2], three, three, [0], false, null, null);
        Assert.Equal(
            [
                ", because aimPoints are not same size like offsetPositions array", ", case aimPoints or delays array are null",
                ", because aimPoints or offsetPositions array are empty", " because passed config == null",
            ],
            log.Errors.Select(line => line["[Error] Can not instantiate group ammo".Length..]));
        Assert.Empty(_sent);

        _client.Battle.InstantiateGroupAmmo(shooter, gun, [0, 1, 2], three, three, [0, 1, 2], true, null, new DataTable { [(byte)1] = 2f });
        var volley = Assert.IsType<AmmoGroupInstantiateRequest>(Assert.Single(_sent));
        Assert.Equal((7, 5), (volley.CharacterId.Value, volley.BulletConfigId.Value));
        Assert.Equal((3, 3, 3), (volley.AimPositions.Params.Count, volley.ShootOffsets.Params.Count, volley.Delays.Params.Count));
        // The null user data leaves its field uninitialized, while the extended table is carried
        // in a field of its own.
        Assert.Equal((false, 2f), (volley.UserData.IsInitialized, volley.ExtendedUserData.Value[(byte)1]));
    }

    [Fact]
    public void The_game_may_batch_the_movements_of_a_frame()
    {
        var collected = new List<int>();
        _client.Battle.SendCharacterMovement(7, new CharacterMovementData(), instantly: false);
        // Without this callback, a movement that isn't urgent is sent directly, as for character
        // 7. Once it is set, such movements go to the callback instead, and only instant ones are
        // still sent by the client.
        CharacterManager.Instance.AddCharacterMovement = (characterId, _) => collected.Add(characterId);
        _client.Battle.SendCharacterMovement(8, new CharacterMovementData(), instantly: false);
        _client.Battle.SendCharacterMovement(9, new CharacterMovementData(), instantly: true);

        Assert.Equal([7, 9], _sent.Cast<CharacterMovementRequest>().Select(request => request.Movement.CharacterId.Value));
        Assert.Equal([8], collected);
    }

    [Fact]
    public void A_client_has_one_of_each_manager()
    {
        var manager = GameplayManager.Instance;
        // Initializing a second time must keep the managers that already exist, since the client
        // holds state in them. Resetting the engine, by contrast, makes the static instance a
        // different object from the one that this client uses.
        Initialization.Init();
        OrvaneEngine.ResetInstance();
        Assert.NotSame(_client.Battle, OrvaneEngine.Instance);
        Assert.Same(manager, GlobalContext.Instance.Get<GameplayManager>());
    }

    /// <summary>
    /// Every message gets timestamp 1, so a later state with an equal timestamp must still be
    /// applied; the removal test relies on that when health 0 follows health 100.
    /// </summary>
    private static GameInfoEvent Info(CharacterInfoParam? character = null, AmmoInfoParam? ammo = null, DamageInfoParam? damage = null)
    {
        var info = new GameInfoEvent { Timestamp = { Value = 1 } };
        if (character != null)
            info.Characters.Add(character);
        if (ammo != null)
            info.Ammo.Add(ammo);
        if (damage != null)
            info.Damages.Add(damage);

        return info;
    }

    /// <summary>
    /// Contains owner and configuration, which is enough for the client to create the character if
    /// it doesn't know it yet.
    /// </summary>
    private static CharacterInfoParam Character(int id, int health) => new()
    {
        CharacterId = { Value = id }, OwnerId = { Value = 1 }, CharacterConfigId = { Value = 1 }, Health = { Value = health },
    };

    /// <summary>
    /// IsAlive is left unset, so the client never lists the shot as alive and it goes straight into
    /// the history.
    /// </summary>
    private static AmmoInfoParam Shot(short id) => new()
    {
        AmmoId = { Value = id }, AmmoConfigId = { Value = 5 }, OwnerCharacterId = { Value = 7 },
    };

    private static DamageInfoParam Damage(short ammoId) => new()
    {
        VictimCharacterId = { Value = 7 },
        Damage = { Value = 1 },
        IsDeadly = { Value = false },
        DamageType = { Value = 0 },
        AmmoId = { Value = ammoId },
    };

    /// <summary>
    /// Records the shot of each damage event, or null if there was none, and stops listening when
    /// it is disposed.
    /// </summary>
    private sealed class Damages : IDisposable
    {
        private readonly List<Ammo?> _shots;
        private readonly EventObserver<CharacterDamageEvent> _observer;

        public Damages(List<Ammo?> shots)
        {
            _shots = shots;
            _observer = new EventObserver<CharacterDamageEvent>(OnDamage);
        }

        public void Dispose() => _observer.Unsubscribe();

        private void OnDamage(CharacterDamageEvent e) => _shots.Add(e.Ammo);
    }
}
