namespace Vek.Simulation.World;

// Each attribute marks methods that the world calls synchronously, in the order in which their objects were attached. The summaries give
// the required signatures.

/// <summary>Marks a method <c>void (float seconds)</c> that runs on every tick.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WorldUpdateHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void ()</c> that runs when the world stops.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WorldStopHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (CollectableItem item)</c> that runs when an item is created.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CollectableCreatedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (CollectableItem item)</c> that runs when an item is picked up, just before it is destroyed.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CollectableCollectedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (CollectableItem item)</c> that runs when an item is destroyed.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CollectableDestroyedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (Ammo ammo)</c> that runs when a shot is fired.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AmmoCreatedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (Ammo ammo)</c> that runs when a shot is removed.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AmmoDestroyedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (Character character)</c> that runs when a character is created.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CharacterCreatedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (Character character)</c> that runs just before a character is removed from the world.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CharacterDestroyedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (DynamicObstacle obstacle)</c> that runs when a dynamic obstacle is created.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DynamicObstacleCreatedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (DamageSystem.DamageInfo damageInfo)</c> that runs after damage has been applied.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DamageHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (IEntity entity)</c> that runs when an entity is created.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EntityCreatedHandlerAttribute : Attribute;

/// <summary>Marks a method <c>void (IEntity entity)</c> that runs when an entity is removed.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EntityDestroyedHandlerAttribute : Attribute;
