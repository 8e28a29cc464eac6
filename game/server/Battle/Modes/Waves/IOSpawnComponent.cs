using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.Waves;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Characters;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.Waves;

/// <summary>
/// Spawns the players and enemies of the wave mode: in waves, or one by one when waves are switched off. It is part of every room and
/// stays idle until the wave mode enables it.
/// </summary>
public sealed class IOSpawnComponent(RoomContext room, RoomConfiguratorComponent configurator) : RoomComponent(room)
{
    private readonly SpawnMap _spawnMap = new(room.GameWorldComponent.GameWorld);
    private readonly GameConfigModel.BattleIOModel _config = GameConfigStorage.ConfigModel.BattleIO;
    private readonly List<IOSpawnEnemy> _enemies = [];
    private readonly List<Owner> _freeBots = [];
    private readonly Stopwatch _waveTimer = new(); // runs during the pause between two waves
    private ChestSpawner? _chestSpawner; // null while disabled
    private bool _isStarted;
    private int _gameIndex;

    /// <summary>Raised with the wave's number when its last enemy is gone.</summary>
    public event Action<int>? OnWaveComplete;

    /// <summary>The number of waves started so far.</summary>
    public int Wave { get; private set; }

    public void Enable(int gameIndex, ChestSpawner chestSpawner)
    {
        _gameIndex = gameIndex;
        _chestSpawner = chestSpawner;
    }

    public int AliveBotsCount() => _enemies.Count(enemy => enemy.Owner != null);

    public void OnBattleStart()
    {
        if (_chestSpawner == null)
            return;

        _isStarted = true;
        _spawnMap.Load(configurator.MapIdentifier);
        foreach (var owner in World.OwnerSystem.Owners)
        {
            if (owner.GetOpponent() is not { IsNpc: false } opponent)
                continue;

            if (opponent.IsBot)
            {
                opponent.OrvaneCharacterConfig?.CanPickupCollectables = false;
                _freeBots.Add(owner);
            }
            else if (SpawnCharacter(owner) is { } vehicle)
            {
                World.CharacterSystem.GrantSpawnProtection(vehicle);
            }
        }

        UpdateDelayedActions();
    }

    [UpdateHandler(500)]
    public void UpdateDelayedActions()
    {
        if (!_isStarted)
            return;

        ExtendEnemies();
        if (_config.IsWaves)
            UpdateWaves();
        else
            RespawnEnemies();
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        if (character is not Vehicle || _enemies.Find(enemy => enemy.Owner?.OwnerId == character.OwnerId) is not { } slot)
            return;

        _freeBots.Add(slot.Owner!);
        slot.Owner = null;
        slot.Level++;
        slot.RespawnTimer.Restart();
    }

    private static long WholeSeconds(Stopwatch timer) => timer.ElapsedMilliseconds / 1000;

    // Counted before the next wave's number is taken, so each wave has the size that the table lists for the previous one.
    private void ExtendEnemies()
    {
        var wanted = 1;
        foreach (var (firstWave, count) in _config.EnemiesCount)
        {
            if (firstWave <= Wave)
                wanted = count;
        }

        while (_enemies.Count < wanted)
            _enemies.Add(new IOSpawnEnemy());
    }

    private void UpdateWaves()
    {
        if (AliveBotsCount() > 0)
            return;

        if (Wave > 0 && !_waveTimer.IsRunning)
        {
            BroadcastWaveEvent(static waveEvent => waveEvent.IsWaveEnd);
            OnWaveComplete?.Invoke(Wave);
            _waveTimer.Restart();
        }
        else if (Wave == 0 || WholeSeconds(_waveTimer) >= _config.WaveSleepTime)
        {
            SpawnWave();
        }
    }

    private void SpawnWave()
    {
        Wave++;
        _waveTimer.Stop();
        if (_config.RespawnChest)
            _chestSpawner!.SpawnChests(restore: true);

        BroadcastWaveEvent(static waveEvent => waveEvent.IsWaveStart);
        foreach (var slot in _enemies)
            SpawnEnemy(slot, Wave);
    }

    private void RespawnEnemies()
    {
        foreach (var slot in _enemies)
        {
            if (slot.Owner == null && (!slot.RespawnTimer.IsRunning || WholeSeconds(slot.RespawnTimer) >= _config.RespawnTime))
                SpawnEnemy(slot, slot.Level);
        }
    }

    /// <summary>Spawns an enemy into the slot. Its vehicle is chosen by the slot's previous level, its strength by the new one.</summary>
    private void SpawnEnemy(IOSpawnEnemy slot, int level)
    {
        if (GetBotOwner(slot.Level) is not { } owner)
            return;

        _freeBots.Remove(owner);
        if (SpawnCharacter(owner) is not { } vehicle)
            return; // the slot stays empty, or the wave could never be cleared

        slot.Owner = owner;
        slot.Level = level;
        vehicle.Level = level;
        vehicle.HealthMultiplier = 0;
        vehicle.HealthAdder = IOConfig.GetHealth(owner.GetOpponent()!.VehicleIdentifier, level, _gameIndex);
        World.HealthSystem.SetMaxHealth(vehicle);
    }

    /// <summary>Returns a random free bot whose vehicle is unlocked at the level, else the last free bot, else null.</summary>
    private Owner? GetBotOwner(int level)
    {
        var candidates = _freeBots.FindAll(bot =>
            _config.AvailableVehiclesOnWaves.TryGetValue(bot.GetOpponent()!.VehicleIdentifier, out var firstWave) && firstWave <= level);
        return candidates.Count > 0 ? candidates[Random.Instance.Range(0, candidates.Count)] : _freeBots.LastOrDefault();
    }

    private Character? SpawnCharacter(Owner owner)
    {
        if (owner.GetOpponent() is not { } opponent || Room.FindVehicleConfig(owner) is not { } config)
            return null;

        var point = _spawnMap.GetSpawnPointFor(opponent);
        var description = point.Describe(config, owner.OwnerId, opponent.TeamIndex, opponent.GetDamageMultiplier());
        return World.CharacterSystem.CreateCharacter(description);
    }

    private void BroadcastWaveEvent(Func<BattleIOWaveEvent, BoolParam> selectFlag)
    {
        var waveEvent = NetworkPool.GetOperation<BattleIOWaveEvent>();
        waveEvent.WaveIndex.Value = (short)Wave;
        selectFlag(waveEvent).Value = true;
        Room.Broadcast(waveEvent);
    }

    /// <summary>The slot of one enemy on the field.</summary>
    private sealed class IOSpawnEnemy
    {
        public int Level { get; set; } = 1;

        /// <summary>Measures the time since the slot's last enemy was destroyed.</summary>
        public Stopwatch RespawnTimer { get; } = new();

        /// <summary>The bot that occupies the slot, or null.</summary>
        public Owner? Owner { get; set; }
    }
}
