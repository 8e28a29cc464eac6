namespace Grimtread.Model.Battle.Lifecycle;

// These attributes mark public methods as handlers of the battle's stages. A handler that is attached later misses the earlier stages.

/// <summary>Marks a method <c>()</c> that runs when the battle has been prepared.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattlePreparedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>()</c> that runs when the battle has started.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleStartedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>()</c> that runs when the battle has ended, and damage is already disabled.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleFinishedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>(float seconds)</c> that runs every tick from the start of the battle to its end.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleUpdateHandlerAttribute : Attribute;
