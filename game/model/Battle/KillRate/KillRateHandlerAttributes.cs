namespace Grimtread.Model.Battle.KillRate;

/// <summary>Marks a method <c>(byte ownerId)</c> that runs when the owner has made the first kill of the battle.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FirstBloodHappenedHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(byte ownerId, int count)</c> that runs when the owner's kill streak has reached this count. Also raised for a single
/// kill.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MultiKillHappenedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(byte ownerId)</c> that runs when the owner has killed their own last killer.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RevengeHappenedHandlerAttribute : Attribute;
