namespace Grimtread.Client.Bots.Perception;

/// <summary>The distance band of the nearest enemy.</summary>
public enum EnemyStatus
{
    NoEnemy = 0,
    InViewRange = 1,
    InNearRange = 2,
}
