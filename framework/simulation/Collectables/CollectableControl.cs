/*
 * Runs the pickup countdown of one item. Each Update clears the in-range flags and lowers the
 * timers, then scans the pickup circle, where OnInReach sets the flag again or starts a new
 * candidate. Candidates left without a flag are dropped, and one whose timer has fallen below zero
 * is written into the item as its collector. That makes Item.IsCollected true and ends the work
 * here; CollectableSystem removes the item afterwards.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Vek.Simulation.Collectables;

/// <summary>
/// Decides who picks up an item: the character that stays in range for the pickup time. Leaving for one tick resets its timer. If several
/// finish in the same tick, the last to arrive wins.
/// </summary>
public sealed class CollectableControl
{
    private readonly FixtureSystem _fixtureSystem;
    private readonly IAbilityPower? _abilityPower;
    private readonly Circle _pickupArea;
    private readonly List<PossibleCollector> _possibleCollectors = [];
    /// <summary>
    /// Kept in a field so that the scan does not allocate a new delegate on each tick.
    /// </summary>
    private readonly FixtureSystem.ScanHandler _onInReach;

    public CollectableControl(GameWorld world, CollectableItem item)
    {
        Item = item;
        _fixtureSystem = world.FixtureSystem;
        _abilityPower = world.FindSystem<IAbilityPower>();
        // The circle is computed once, so the item's position must be set before this object is
        // created.
        _pickupArea = new Circle(item.Position, item.Config.Radius);
        _onInReach = OnInReach;
    }

    public CollectableItem Item { get; }

    public void Update(float dt)
    {
        if (Item.IsCollected)
            return;

        foreach (var collector in _possibleCollectors)
        {
            collector.IsCollecting = false;
            collector.PickupTimer -= dt;
        }

        _fixtureSystem.Scan(_pickupArea, Fixture.Type.Character, _onInReach);
        _possibleCollectors.RemoveAll(static collector => !collector.IsCollecting);
        foreach (var collector in _possibleCollectors)
        {
            // Zero is not enough. With a pickup time of 1 and ticks of 0.25, the timer starts at 1
            // on arrival, reaches 0 four ticks later, and the pickup happens on the fifth.
            if (collector.PickupTimer >= 0)
                continue;

            Item.CollectorOwnerId = collector.Character.OwnerId;
            Item.CollectorCharacterId = collector.Character.CharacterId;
        }
    }

    private FixtureSystem.Result OnInReach(Fixture fixture)
    {
        var character = (Character)fixture.Owner;
        // This is checked on every tick, so a candidate that becomes ineligible while waiting, for
        // example by healing to full, loses its progress.
        if (!CanCollect(character))
            return FixtureSystem.Result.Continue;

        foreach (var collector in _possibleCollectors)
        {
            if (collector.Character != character)
                continue;

            collector.IsCollecting = true;
            return FixtureSystem.Result.Continue;
        }

        _possibleCollectors.Add(new PossibleCollector { Character = character, PickupTimer = Item.Config.PickupTime, IsCollecting = true });
        return FixtureSystem.Result.Continue;
    }

    private bool CanCollect(Character character)
    {
        if (!character.Config.CanPickupCollectables)
            return false;

        if (Item.Config.IsCollectedWhenFull)
            return true;

        if (Item.IsHealth)
            return character.Health < character.MaxHealth;

        // Without an ability power system the comparison is null != true, so boosters can be
        // collected. Items that are neither health nor boosters have no limit.
        return !Item.IsBooster || _abilityPower?.IsMax(character) != true;
    }

    /// <summary>
    /// Must stay a class: the loops change its properties through the foreach variable.
    /// </summary>
    private sealed class PossibleCollector
    {
        public required Character Character { get; init; }

        /// <summary>Seconds until the pickup.</summary>
        public float PickupTimer { get; set; }

        /// <summary>True if the character is in range during this tick.</summary>
        public bool IsCollecting { get; set; }
    }
}
