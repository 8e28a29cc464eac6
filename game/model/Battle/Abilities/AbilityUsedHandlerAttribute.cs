namespace Grimtread.Model.Battle.Abilities;

/// <summary><c>void (AbilityConfig abilityConfig, Vehicle vehicle)</c>: the vehicle has just used its ability.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AbilityUsedHandlerAttribute : Attribute;
