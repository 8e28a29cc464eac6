/*
 * Keeps one running record per owner, updated by handlers that the battle's events call. Handlers
 * fetch records through CreateOrGetStatisticsFor, so an owner appears as soon as anything concerns
 * it. Damage and destruction work together: OnDamage notes who hurt a character, and
 * OnCharacterDestroyed uses up that list to award assists. The records are live objects shared by
 * the tables, so a change made through one is seen through the others.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.KillRate;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Damage;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Statistics;

/// <summary>
/// Counts each owner's statistics, from which the room builds the battle result. Events without an owner are counted under owner 0.
/// </summary>
public sealed class StatisticsSystem : IGameWorldSystem
{
    /// <summary>
    /// Ordered, so that the result lists owners in the order in which their records were created.
    /// </summary>
    private readonly OrderedDictionary<byte, OpponentResult> _statistics = [];
    private readonly Dictionary<int, List<OpponentResult>> _assistsData = []; // by victim, who hurt it
    /// <summary>
    /// Sets of ammunition ids, so that a shot which hits several characters, or one of them
    /// repeatedly, counts once.
    /// </summary>
    private readonly Dictionary<byte, HashSet<short>> _targetHitAmmoIds = []; // by shooter
    private GameWorld _gameWorld = null!;
    /// <summary>
    /// Seconds, summed from the world updates.
    /// </summary>
    private float _battleDuration;

    /// <summary>Start time in global milliseconds; 0 before the start.</summary>
    public long BattleStartTimestamp { get; private set; }

    /// <summary>Whether the battle ended by its time limit. Set by the room.</summary>
    public bool IsTimerUp { get; set; }

    public Dictionary<byte, short> ControlPointsTeamScore { get; } = [];

    /// <summary>Captured control points by team, for the result. Filled by the room in modes that have them.</summary>
    public Dictionary<byte, byte> CapturedControlPointsCount { get; } = [];

    /// <summary>A new list of the live records on each access.</summary>
    public List<OpponentResult> OpponentResult => [.. _statistics.Values];

    public void Init(GameWorld gameWorld) => _gameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>
    /// The user id is looked up only when the record is created. If the owner isn't found, the
    /// record is still stored, with its user id left at the default; for owner 0 that is expected
    /// and not logged.
    /// </summary>
    public OpponentResult CreateOrGetStatisticsFor(byte ownerId)
    {
        if (_statistics.TryGetValue(ownerId, out var result))
            return result;

        result = new OpponentResult { OwnerId = ownerId };
        if (_gameWorld.OwnerSystem.GetOwner(ownerId) is { } owner) // the room also asks before the battle has started
            result.UserId = owner.GetUserId();
        else if (ownerId != 0)
            Log.Error("cannot find info to get custom player id for ownerId =" + ownerId);

        _statistics.Add(ownerId, result);
        return result;
    }

    /// <summary>Returns the number of an owner's shots that hit at least one character.</summary>
    public short GetTargetHitAmmosCount(byte ownerId) => (short)(_targetHitAmmoIds.GetValueOrDefault(ownerId)?.Count ?? 0);

    /// <summary>Returns the duration in milliseconds, truncated to whole seconds.</summary>
    public long GetBattleDuration() => (long)_battleDuration * 1000;

    [BattleStartedHandler]
    public void OnBattleStarted()
    {
        BattleStartTimestamp = TimeInfo.GlobalTimestamp;
        // Drops the time that world updates added before the start.
        _battleDuration = 0;
    }

    [WorldUpdateHandler]
    public void Update(float deltaTime) => _battleDuration += deltaTime;

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character)
    {
        if (character is not Vehicle)
            return;

        var owner = CreateOrGetStatisticsFor(character.OwnerId);
        // Zero means that no spawn time has been recorded. The first spawn counts from the
        // battle's start, later ones from the current time.
        owner.LastSpawnTimestamp = owner.LastSpawnTimestamp == 0 ? BattleStartTimestamp : TimeInfo.GlobalTimestamp;
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        // Comes before the vehicle check, so that the lists of other characters, such as radars,
        // are dropped too. The list is null if no hit was survived.
        _assistsData.Remove(character.CharacterId, out var assistants); // character ids are reused
        if (character is not Vehicle)
            return;

        var victim = CreateOrGetStatisticsFor(character.OwnerId);
        victim.Deaths++;
        victim.LastDeathTimestamp = TimeInfo.GlobalTimestamp;
        // Only the held items are lost; TotalCollectedCount keeps its value.
        victim.HoldedCollecatableCount = 0;

        // Without a killer, only the death is counted.
        if (character.GetKiller(_gameWorld) is { } killerId)
        {
            var killer = CreateOrGetStatisticsFor(killerId);
            killer.Kills++;
            if (character.ReceivedDamageType == DamageType.Ability)
                killer.AbilityKills++;
        }

        foreach (var assistant in assistants ?? [])
        {
            // Whoever did the last damage gets no assist: if A and B hurt the victim and B
            // finished it, only A is credited.
            if (assistant.OwnerId != character.DamagerOwnerId)
                assistant.Assists++;
        }
    }

    [MultiKillHappenedHandler]
    public void OnMultiKillHappened(byte damagerOwnerId, int counter)
    {
        var killer = CreateOrGetStatisticsFor(damagerOwnerId);
        // Saturates instead of wrapping: a streak of 300 is stored as 255, where a plain cast
        // would give 44.
        killer.MaxKillStreak = Math.Max(killer.MaxKillStreak, byte.CreateSaturating(counter));
    }

    [ControlPointScoreHandler]
    public void OnControlPointScore(ControlPointsSystem.ControlPointInfo scoreInfo)
    {
        // Each share is cut to a whole number, while the team gets the full score: 10 points among
        // three characters give 3 each and 10 for the team. With no characters the loop doesn't
        // run, so nothing is divided by zero.
        foreach (var character in scoreInfo.TeamCharacters)
            CreateOrGetStatisticsFor(character.OwnerId).ControlPointsScore += (short)(scoreInfo.Score / scoreInfo.TeamCharacters.Count);

        ControlPointsTeamScore[scoreInfo.TeamIndex] =
            (short)(ControlPointsTeamScore.GetValueOrDefault(scoreInfo.TeamIndex) + scoreInfo.Score);
    }

    [CollectableCollectedHandler]
    public void OnCollectableCollected(CollectableItem item)
    {
        // The collector may no longer exist, and then nothing is counted.
        if (_gameWorld.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is not { } collector)
            return;

        var owner = CreateOrGetStatisticsFor(collector.OwnerId);
        owner.HoldedCollecatableCount++;
        owner.TotalCollectedCount++;
    }

    [AmmoCreatedHandler]
    public void OnAmmoCreated(Ammo ammo)
    {
        // There is no check of the ammunition's kind here, unlike for the hits in OnDamage.
        if (_gameWorld.CharacterSystem.GetCharacterById(ammo.OwnerCharacterId) is { } shooter)
            CreateOrGetStatisticsFor(shooter.OwnerId).TotalShotsCount++;
    }

    [AbilityUsedHandler]
    public void OnAbilityUsedHandler(AbilityConfig abilityConfig, Vehicle vehicle) =>
        CreateOrGetStatisticsFor(vehicle.OwnerId).AbilityUsageCount++;

    [DamageHandler]
    public void OnDamage(DamageSystem.DamageInfo damageInfo)
    {
        var victim = damageInfo.Victim;
        CreateOrGetStatisticsFor(victim.OwnerId).TotalDamageTaken += damageInfo.Damage;
        var damager = CreateOrGetStatisticsFor(damageInfo.DamagerOwnerId);
        damager.TotalDamageDealed += damageInfo.Damage;

        var isAbility = damageInfo.DamageType == DamageType.Ability;
        // Damage can come without ammunition, and ability damage doesn't count as a hit of the
        // gun.
        if (damageInfo.Ammo != null && !isAbility)
            GetOrAdd(_targetHitAmmoIds, damageInfo.DamagerOwnerId).Add(damageInfo.Ammo.AmmoId);

        // Damage to any other character type enters only the totals above.
        switch (victim.CharacterType)
        {
            case CharacterType.Radar:
                damager.EnemyBaseDamaged += damageInfo.Damage;
                damager.AbilityEnemyBaseDamaged += isAbility ? damageInfo.Damage : 0;
                break;
            case CharacterType.Vehicle:
                damager.EnemyVehicleDamaged += damageInfo.Damage;
                damager.AbilityEnemyVehicleDamaged += isAbility ? damageInfo.Damage : 0;
                break;
        }

        // The deadly hit adds no assistant, since the kill is credited on destruction. Earlier
        // hits by the same owner may already be listed, which is why OnCharacterDestroyed checks
        // again.
        if (damageInfo.IsDeadly)
            return;

        var assistants = GetOrAdd(_assistsData, victim.CharacterId);
        // Listed once, so several hits by one owner earn a single assist.
        if (!assistants.Contains(damager))
            assistants.Add(damager);
    }

    /// <summary>Returns the value under a key, adding a new one if there is none.</summary>
    private static TValue GetOrAdd<TKey, TValue>(Dictionary<TKey, TValue> table, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        // The new value is stored before it is returned, so callers can add to it directly.
        if (!table.TryGetValue(key, out var value))
            table.Add(key, value = new TValue());

        return value;
    }
}
