using Grimtread.Client.Bots.Characters;

namespace Grimtread.Client.Bots.Perception;

/// <summary>Finds enemies: living characters of other teams, except power-up boxes.</summary>
public interface IEnemyProvider
{
    /// <summary>The visible enemy that last hit the bot, for three seconds after the hit, or null.</summary>
    ICharacter? Attacker { get; }

    ICharacter? GetNearestEnemy(bool onlyVisible);

    ICharacter? GetNearestEnemy(float range, bool onlyVisible);

    /// <param name="isSuitable">Only called for candidates that are nearer than the best one so far.</param>
    ICharacter? GetNearestEnemy(float range, Func<ICharacter, bool>? isSuitable, bool onlyVisible);

    /// <summary>Whether a visible real player is closer than the distance that the bot should keep.</summary>
    bool IsNearRealPlayerSaveZone();

    EnemyStatus GetEnemyStatus(bool isRealPlayerOnly, bool onlyVisible);

    /// <summary>Returns the strength of the allies minus that of the visible enemies within the view range.</summary>
    float GetAdvantageRatio();
}
