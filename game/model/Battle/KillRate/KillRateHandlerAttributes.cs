namespace Grimtread.Model.Battle.KillRate;

/// <summary><c>void (byte ownerId)</c>: the owner has made the first kill of the battle.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FirstBloodHappenedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId, int count)</c>: the owner has killed so often in a row. Single kills are told, too.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MultiKillHappenedHandlerAttribute : Attribute;

/// <summary><c>void (byte ownerId)</c>: the owner has killed whoever had killed the owner last.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RevengeHappenedHandlerAttribute : Attribute;
