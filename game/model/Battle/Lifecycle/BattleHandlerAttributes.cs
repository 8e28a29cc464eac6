namespace Grimtread.Model.Battle.Lifecycle;

// Each marks public methods that are called at that step of the battle. Who joins the world later has missed what was before.

/// <summary><c>void ()</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattlePreparedHandlerAttribute : Attribute;

/// <summary><c>void ()</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleStartedHandlerAttribute : Attribute;

/// <summary><c>void ()</c>: damage is over already.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleFinishedHandlerAttribute : Attribute;

/// <summary><c>void (float seconds)</c>: every tick from the start of the battle to its end.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BattleUpdateHandlerAttribute : Attribute;
