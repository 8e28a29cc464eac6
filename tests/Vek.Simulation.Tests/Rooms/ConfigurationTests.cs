using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Configurations;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

public sealed class ConfigurationTests : IDisposable
{
    private readonly TestRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Every_client_gets_the_battle_and_confirms_it()
    {
        var configs = _room.Room.ConfigComponent;
        Assert.True(configs.AreAllPeersSynchronized);
        var early = _room.Join();
        Assert.Equal("{}", Assert.Single(early.Take<BattleConfigurationEvent>()).AmmoConfigStorage.Value);
        Assert.False(configs.AreAllPeersSynchronized);

        _room.Do(() => configs.AddComplexConfig(
            [new CharacterConfig { ConfigId = 7, Size = new Vector2(2, 3) }],
            [new GrenadeConfig { ConfigId = 300, ExplosionDelay = 1.5f }, new BulletConfig { ConfigId = 301, LockTime = 0.1f }],
            [new CollectableConfig { ConfigId = 2 }],
            []));
        var late = _room.Join();
        foreach (var peer in new[] { early, late })
        {
            var battle = Assert.Single(peer.Take<BattleConfigurationEvent>());
            Assert.Equal(new Vector2(2, 3), Read(new CharacterConfigStorage(), battle.CharacterConfigStorage.Value).GetConfig(7)!.Size);
            var ammo = Read(new AmmoConfigStorage(), battle.AmmoConfigStorage.Value);
            Assert.Equal(
                (1.5f, 0.1f), (((GrenadeConfig)ammo.GetConfig(300)!).ExplosionDelay, ((BulletConfig)ammo.GetConfig(301)!).LockTime));
            Assert.NotNull(Read(new CollectableConfigStorage(), battle.CollectableConfigStorage.Value).GetConfig(2));
            Assert.Null(ammo.GetConfig(302));
        }

        _room.Request(early, new ConfirmConfigRequest());
        Assert.False(configs.AreAllPeersSynchronized);
        late.Disconnect(0);
        _room.Request(late, new ConfirmConfigRequest()); // in flight when the connection dropped
        Assert.True(configs.AreAllPeersSynchronized);
    }

    [Theory]
    [InlineData("""{"1":{"$type":"System.IO.FileInfo, System.Private.CoreLib","fileName":"x"}}""")]
    [InlineData("""{"1":{"$type":"CharacterConfig"}}""")]
    [InlineData("null")]
    [InlineData("")]
    public void A_configuration_text_of_another_type_changes_nothing(string json)
    {
        using var log = new LogCapture();
        var storage = Read(new AmmoConfigStorage(), """{"5":{"config_id":5}}""");
        Assert.False(storage.Deserialize(json));
        Assert.NotNull(storage.GetConfig(5));
        Assert.NotEmpty(log.Errors);
    }

    private static BaseConfigStorage<int, T> Read<T>(BaseConfigStorage<int, T> storage, string json)
        where T : class
    {
        Assert.True(storage.Deserialize(json));
        return storage;
    }
}
