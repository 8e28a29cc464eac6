namespace Grimtread.Model.Battle.KillRate;

/// <summary><c>void (byte ownerId)</c>: the owner has made the first kill of the battle.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FirstBloodHappenedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId, int count)</c>: the owner's kill streak has reached this count. Also raised for a single kill.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MultiKillHappenedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId)</c>: the owner has killed their own last killer.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RevengeHappenedHandlerAttribute : Attribute;
