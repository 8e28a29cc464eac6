namespace Grimtread.Model.Battle.Statistics;

/// <summary>
/// Marks a method <c>(BattleResult result, int userId)</c> that runs when the result that counts for this player has been stored.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleResultReadyHandlerAttribute : Attribute;
