namespace Grimtread.Model.Battle.Statistics;

/// <summary><c>void (BattleResult result, int userId)</c>: the result that counts for this player has been stored.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleResultReadyHandlerAttribute : Attribute;
