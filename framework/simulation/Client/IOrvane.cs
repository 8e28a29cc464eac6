/*
 * Gives game code one facade over the client's character, ammo and collectable managers.
 * OrvaneEngine keeps no battle state itself: each call goes straight to the Instance of one of
 * those managers, with its arguments unchanged and unchecked. Its constructor runs
 * Initialization.Init, which registers the managers, so the scheduler and the network engine must
 * be registered before the engine is first created. Config lookups and the item list return
 * results directly, while collectable events arrive through callbacks that the caller adds and
 * removes.
 */
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>The client's battle API for game code: reads the battle's configs and sends action requests to the server.</summary>
public interface IOrvane
{
    /// <summary>
    /// The result is nullable, so callers must handle an ID that has no config.
    /// </summary>
    CharacterConfig? GetCharacterConfig(int configId);

    void ResetCharacterConfig();

    /// <inheritdoc cref="CharacterManager.SetCharacterProperty(int, CharacterProperty, int)"/>
    void SetCharacterProperty(int characterId, CharacterProperty property, int value);

    /// <inheritdoc cref="CharacterManager.SetCharacterProperty(int, CharacterProperty, float)"/>
    void SetCharacterProperty(int characterId, CharacterProperty property, float value);

    /// <inheritdoc cref="CharacterManager.SendCharacterMovement"/>
    void SendCharacterMovement(int characterId, CharacterMovementData movementData, bool instantly);

    AmmoConfig? GetAmmoConfig(int configId);

    void ResetAmmoConfig();

    /// <inheritdoc cref="AmmoManager.InstantiateAmmo"/>
    void InstantiateAmmo(
        Character character,
        AmmoConfig? config,
        Vector2 direction,
        Vector2 aimPoint,
        string? userData,
        IDataTable? extendedUserData,
        byte shotIndex);

    /// <inheritdoc cref="AmmoManager.InstantiateGroupAmmo"/>
    void InstantiateGroupAmmo(
        Character character,
        AmmoConfig? config,
        byte[]? shotIndexes,
        Vector2[]? shootOffsets,
        Vector2[]? aimPoints,
        float[]? delays,
        bool updatePosition,
        string[]? userData,
        IDataTable? extendedUserData);

    /// <summary>
    /// Unlike characters and ammo, collectables have no config lookup by ID here, because an item
    /// carries its own config in CollectableItem.Config.
    /// </summary>
    void ResetCollectableConfig();

    /// <summary>Subscribes to the appearance of collectables.</summary>
    void AddOnCollectableInstantiated(Action<CollectableItem> callback);

    /// <summary>
    /// Pass the same delegate that was added. Two lambdas written separately are not guaranteed to
    /// compare equal, even with identical bodies, so keep the delegate in a field if it must be
    /// removed later.
    /// </summary>
    void RemoveOnCollectableInstantiated(Action<CollectableItem> callback);

    /// <summary>Subscribes to collectable pickups.</summary>
    void AddOnCollectableDestroyed(Action<CollectableItem> callback);

    void RemoveOnCollectableDestroyed(Action<CollectableItem> callback);

    /// <summary>Returns the live list of items, not a copy.</summary>
    List<CollectableItem> GetCollectableItems();
}

/// <summary>The singleton implementation of <see cref="IOrvane"/>.</summary>
public sealed class OrvaneEngine : StaticSingleton<IOrvane, OrvaneEngine>, IOrvane
{
    /// <summary>
    /// Init returns early if AmmoManager is already registered, so creating the engine after a
    /// direct call to Init does not add the managers twice. When it does register them, it also
    /// calls ThreadAssert.SetMainThread, so the creating thread matters.
    /// </summary>
    public OrvaneEngine() => Initialization.Init();

    public CharacterConfig? GetCharacterConfig(int configId) => CharacterManager.Instance.GetConfig(configId);

    public void ResetCharacterConfig() => CharacterManager.Instance.ResetConfig();

    /// <summary>
    /// The type of the argument picks the overload: a value of 5 comes here, while 5f goes to the
    /// float version. Cast explicitly if the property expects the other type.
    /// </summary>
    public void SetCharacterProperty(int characterId, CharacterProperty property, int value) =>
        CharacterManager.Instance.SetCharacterProperty(characterId, property, value);

    public void SetCharacterProperty(int characterId, CharacterProperty property, float value) =>
        CharacterManager.Instance.SetCharacterProperty(characterId, property, value);

    public void SendCharacterMovement(int characterId, CharacterMovementData movementData, bool instantly) =>
        CharacterManager.Instance.SendCharacterMovement(characterId, movementData, instantly);

    public AmmoConfig? GetAmmoConfig(int configId) => AmmoManager.Instance.GetConfig(configId);

    public void ResetAmmoConfig() => AmmoManager.Instance.ResetConfig();

    public void InstantiateAmmo(
        Character character,
        AmmoConfig? config,
        Vector2 direction,
        Vector2 aimPoint,
        string? userData,
        IDataTable? extendedUserData,
        byte shotIndex) =>
        AmmoManager.Instance.InstantiateAmmo(character, config, direction, aimPoint, userData, extendedUserData, shotIndex);

    /// <summary>
    /// The arrays are handed over as they are, null included. Nothing at this level compares their
    /// lengths or copies them.
    /// </summary>
    public void InstantiateGroupAmmo(
        Character character,
        AmmoConfig? config,
        byte[]? shotIndexes,
        Vector2[]? shootOffsets,
        Vector2[]? aimPoints,
        float[]? delays,
        bool updatePosition,
        string[]? userData,
        IDataTable? extendedUserData) =>
        AmmoManager.Instance.InstantiateGroupAmmo(
            character, config, shotIndexes, shootOffsets, aimPoints, delays, updatePosition, userData, extendedUserData);

    public void ResetCollectableConfig() => CollectableManager.Instance.ResetCollectableConfig();

    public void AddOnCollectableInstantiated(Action<CollectableItem> callback) =>
        CollectableManager.Instance.AddOnCollectableInstantiated(callback);

    public void RemoveOnCollectableInstantiated(Action<CollectableItem> callback) =>
        CollectableManager.Instance.RemoveOnCollectableInstantiated(callback);

    public void AddOnCollectableDestroyed(Action<CollectableItem> callback) =>
        CollectableManager.Instance.AddOnCollectableDestroyed(callback);

    public void RemoveOnCollectableDestroyed(Action<CollectableItem> callback) =>
        CollectableManager.Instance.RemoveOnCollectableDestroyed(callback);

    /// <summary>
    /// As the list is live, adding or removing an item while a caller is inside a foreach over it
    /// makes the loop throw. Copy it first if the loop body can cause such a change.
    /// </summary>
    public List<CollectableItem> GetCollectableItems() => CollectableManager.Instance.GetCollectableItems();
}
