/*
 * Turns the objects of a battle into named rows of numbers, so that two processes can compare them
 * without sharing objects. Each overload builds the key from kind and id and writes the values in
 * a fixed order. Server and clients use the same code, so a place in a row means the same on both
 * sides. Adding a key twice throws.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Tests.Entities;

namespace Vek.Simulation.Tests.Client;

/// <summary>A battle's state as numbers, under keys that are the same on the server and on every client.</summary>
internal sealed class WorldSnapshot : Dictionary<string, double[]>
{
    /// <param name="withLook">Whether to include the facing and the aim, which clients show a little later.</param>
    public void Add(Character character, Vector2 position, bool withLook)
    {
        // Without the look both vectors are zero, so rows keep their length and these places
        // agree.
        var (direction, aim) = withLook ? (character.Direction, character.Aim) : default;
        Add(
            "character " + character.CharacterId,
            [
                position.x, position.y, direction.x, direction.y, aim.x, aim.y, character.OwnerId, character.TeamIndex,
                (double)character.CharacterType, character.Health, character.MaxHealth, character.MaxSpeed, character.DamagerCharacterId,
                character.DamagerOwnerId, character.Config.ConfigId,
            ]);
    }

    public void Add(Ammo ammo)
    {
        // Other shots get 0 for both target ids, so an id left in an undecided shot cannot cause a
        // mismatch.
        var target = ammo is Bullet { IsTargetPredicted: true } or FastAmmo { IsTargetDefined: true } ? (TargetedAmmo)ammo : null;
        Add(
            "shot " + ammo.AmmoId,
            [
                ammo.StartPosition.x, ammo.StartPosition.y, ammo.FinishPosition.x, ammo.FinishPosition.y, ammo.Velocity.x, ammo.Velocity.y,
                ammo.AmmoConfig.ConfigId, ammo.OwnerId, ammo.OwnerCharacterId, ammo.ShotIndex, target?.TargetCharacterId ?? 0,
                target?.TargetObstacleId ?? 0, ammo is Grenade { Triggered: true } ? 1 : 0,
            ]);
    }

    public void Add(CollectableItem item) => Add("item " + item.CollectableId, [item.Position.x, item.Position.y, item.Config.ConfigId]);

    public void Add(Flag flag) => Add("flag " + flag.EntityId, [flag.Position.x, flag.Position.y, flag.Height]);

    public void AddStone(Vector2 position, Vector2 direction) => Add("stone", [position.x, position.y, direction.x, direction.y]);
}
