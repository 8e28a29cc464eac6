/*
 * Answers a bot's questions about its opponents by scanning the shared character list afresh on
 * each call, with no cached results. The nearest-enemy overloads meet in one filtered search, on
 * which the distance band and the keep-away check are built, while the advantage sum has its own
 * loop. The last attacker is the one remembered state: a damage event sets it and it expires by
 * time. Cleanup ends the damage subscription.
 */
using Grimtread.Client.Bots.Characters;
using Grimtread.Model.Bots;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Time;
using Vek.Simulation.Client;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Perception;

public sealed class EnemyProvider : IEnemyProvider, ICleanable
{
    /// <summary>
    /// Widens the keep-away radius by a fifth.
    /// </summary>
    private const float SaveZoneMargin = 1.2f;
    private const long AttackerMemoryInMs = 3000;

    /// <summary>The filter that passes the characters of human players.</summary>
    public static readonly Func<ICharacter, bool> IsRealPlayer = static character => !character.IsBot;

    private readonly IBotEnvironment _botEnvironment;
    private readonly EventObserver<CharacterDamageEvent> _damageObserver;
    private readonly Stopwatch _sinceHit = new();
    private ICharacter? _attacker;

    public EnemyProvider(IBotEnvironment botEnvironment)
    {
        _botEnvironment = botEnvironment;
        _damageObserver = new(OnDamage);
    }

    /// <summary>
    /// Before the first hit the stopwatch reads zero, but the null attacker still gives null. A new
    /// hit by an enemy restarts the three seconds.
    /// </summary>
    public ICharacter? Attacker => _attacker is { IsValid: true } && _sinceHit.ElapsedMilliseconds < AttackerMemoryInMs ? _attacker : null;

    private BotBattleBehaviourConfig Config => _botEnvironment.BotBehaviourConfig;

    public ICharacter? GetNearestEnemy(bool onlyVisible) => GetNearestEnemy(float.MaxValue, null, onlyVisible);

    public ICharacter? GetNearestEnemy(float range, bool onlyVisible) => GetNearestEnemy(range, null, onlyVisible);

    /// <summary>
    /// The range is exclusive, and float.MaxValue squares to infinity, which means no limit. A null
    /// filter passes everyone.
    /// </summary>
    public ICharacter? GetNearestEnemy(float range, Func<ICharacter, bool>? isSuitable, bool onlyVisible)
    {
        var self = _botEnvironment.GetSelf();
        var ownTeam = self.TeamIndex;
        var characters = _botEnvironment.ObjectsProvider.AllCharacters;
        var search = new NearestSearch<ICharacter>(self.Position, range);
        for (var i = 0; i < characters.Count; i++)
        {
            var other = characters[i];
            if (other.Type == ViewType.Container || other.TeamIndex == ownTeam || !other.IsAlive || (onlyVisible && !other.IsVisible))
                continue;

            // IsNearer must run just before Accept, which stores the distance measured there. It
            // also spares the filter calls for candidates that are too far.
            if (search.IsNearer(other.Position) && isSuitable?.Invoke(other) != false)
                search.Accept(other);
        }

        return search.Best;
    }

    public bool IsNearRealPlayerSaveZone()
    {
        // With a ratio of 0.5 and a range of 10, the radius is 0.5 * 10 * 1.2 = 6.
        var radius = Config.Utility.PursuitAndPatrolEnemy.TargetProximityRatio * _botEnvironment.GetSelf().Range * SaveZoneMargin;
        return GetNearestEnemy(radius, IsRealPlayer, onlyVisible: true) != null;
    }

    public EnemyStatus GetEnemyStatus(bool isRealPlayerOnly, bool onlyVisible)
    {
        if (GetNearestEnemy(float.MaxValue, isRealPlayerOnly ? IsRealPlayer : null, onlyVisible) is not { } enemy)
            return EnemyStatus.NoEnemy;

        // Squares are compared, and both limits belong to the nearer band: with a view range of 20
        // and a near range of 8, an enemy at 8 is InNearRange, at 20 InViewRange and at 21
        // NoEnemy.
        var sqrDistance = _botEnvironment.SqrDistanceTo(enemy.Position);
        if (sqrDistance > Config.ViewRange * Config.ViewRange)
            return EnemyStatus.NoEnemy;

        return sqrDistance > Config.NearRange * Config.NearRange ? EnemyStatus.InViewRange : EnemyStatus.InNearRange;
    }

    /// <summary>
    /// A difference, not a quotient: allies with factors 2 and 1 against a visible enemy with 1.5
    /// give 1.5, and a negative result means the enemies are stronger. Characters at exactly the
    /// view range are left out.
    /// </summary>
    public float GetAdvantageRatio()
    {
        var ownTeam = _botEnvironment.GetSelf().TeamIndex;
        var characters = _botEnvironment.ObjectsProvider.AllCharacters;
        var advantage = 0f;
        for (var i = 0; i < characters.Count; i++)
        {
            var other = characters[i];
            if (!other.IsAlive || _botEnvironment.SqrDistanceTo(other.Position) >= Config.ViewRange * Config.ViewRange)
                continue;

            if (other.TeamIndex == ownTeam)
                advantage += other.AdvantageFactor;
            else if (other.IsVisible)
                advantage -= other.AdvantageFactor;
        }

        return advantage;
    }

    public void Cleanup() => _damageObserver.Unsubscribe();

    private void OnDamage(CharacterDamageEvent e)
    {
        // Hits on others, hits without a damager and hits from the bot's own team leave the
        // remembered attacker as it is.
        if (_botEnvironment.ActiveCharacter is not { } self || e.VictimCharacter.CharacterId != self.CharacterId
            || e.DamagerCharacter is not { } damager || damager.TeamIndex == self.TeamIndex)
        {
            return;
        }

        // The event carries another character type, so the bots' own view is looked up by id. If
        // it is not in the list, the attacker becomes null and an earlier one is forgotten.
        _attacker = _botEnvironment.ObjectsProvider.AllCharacters.FirstOrDefault(other => other.CharacterId == damager.CharacterId);
        _sinceHit.Restart();
    }
}
