namespace Grimtread.Model.Battle.Abilities;

/// <summary>
/// Marks a method <c>(AbilityConfig abilityConfig, Vehicle vehicle)</c> that runs when the vehicle has just used its ability.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AbilityUsedHandlerAttribute : Attribute;
