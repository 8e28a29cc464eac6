namespace Grimtread.Model.Battle.Lifecycle;

// These attributes mark public methods as handlers of the battle's stages. A handler that is attached later misses the earlier stages.

/// <summary><c>void ()</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattlePreparedHandlerAttribute : Attribute;

/// <summary><c>void ()</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleStartedHandlerAttribute : Attribute;

/// <summary><c>void ()</c>: the battle has ended, and damage is already disabled.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleFinishedHandlerAttribute : Attribute;

/// <summary><c>void (float seconds)</c>: every tick from the start of the battle to its end.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleUpdateHandlerAttribute : Attribute;
