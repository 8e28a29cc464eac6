namespace Vek.Simulation.World;

// Each marks methods that a world calls when the thing happens, at once and in the order in which their objects were attached.
// The comment gives the form that a marked method must have.

/// <summary><c>void (float seconds)</c>: every tick.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WorldUpdateHandlerAttribute : Attribute;

/// <summary><c>void ()</c>: the world ends.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WorldStopHandlerAttribute : Attribute;

/// <summary><c>void (CollectableItem item)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CollectableCreatedHandlerAttribute : Attribute;

/// <summary><c>void (CollectableItem item)</c>: somebody picked it up; it is destroyed right after.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CollectableCollectedHandlerAttribute : Attribute;

/// <summary><c>void (CollectableItem item)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CollectableDestroyedHandlerAttribute : Attribute;

/// <summary><c>void (Ammo ammo)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AmmoCreatedHandlerAttribute : Attribute;

/// <summary><c>void (Ammo ammo)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AmmoDestroyedHandlerAttribute : Attribute;

/// <summary><c>void (Character character)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CharacterCreatedHandlerAttribute : Attribute;

/// <summary><c>void (Character character)</c>: the character can still be found in the world.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CharacterDestroyedHandlerAttribute : Attribute;

/// <summary><c>void (DynamicObstacle obstacle)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DynamicObstacleCreatedHandlerAttribute : Attribute;

/// <summary><c>void (DamageSystem.DamageInfo damageInfo)</c>: the victim's health is lowered already.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DamageHandlerAttribute : Attribute;

/// <summary><c>void (IEntity entity)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EntityCreatedHandlerAttribute : Attribute;

/// <summary><c>void (IEntity entity)</c></summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EntityDestroyedHandlerAttribute : Attribute;
