/*
 * Exposes sections of a saved profile as inventory items, one model class for each section. The
 * values live in the section passed to the constructor: each item's delegates read and write it,
 * so assigning an item's Value also edits the profile to be saved. The choice between ServerItem
 * and ClientItem decides whether the client may set a value as well. GameInventory builds these
 * models from one SaveModel and does its currency arithmetic through them.
 */
using Grimtread.Model.Accounts;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;

namespace Grimtread.Server.Players.Inventories;

// Items register in the order of their declaration, which is also their order in a full synchronisation.

public sealed class CurrencyModel(Inventory inventory, SaveModel.Currency saved)
{
    /// <summary>The hard currency.</summary>
    public InventoryItem<int> Primary { get; } =
        inventory.ServerItem(InventoryCode.Currency.Primary, () => saved.Primary, value => saved.Primary = value);

    /// <summary>The soft currency (gold).</summary>
    public InventoryItem<int> Secondary { get; } =
        inventory.ServerItem(InventoryCode.Currency.Secondary, () => saved.Secondary, value => saved.Secondary = value);

    public InventoryItem<int> Ticket { get; } =
        inventory.ServerItem(InventoryCode.Currency.Ticket, () => saved.Ticket, value => saved.Ticket = value);

    /// <summary>Premium tokens.</summary>
    public InventoryItem<int> PrimaryToken { get; } =
        inventory.ServerItem(InventoryCode.Currency.PrimaryToken, () => saved.PrimaryToken, value => saved.PrimaryToken = value);

    /// <summary>Regular tokens.</summary>
    public InventoryItem<int> SecondaryToken { get; } =
        inventory.ServerItem(InventoryCode.Currency.SecondaryToken, () => saved.SecondaryToken, value => saved.SecondaryToken = value);
}

/// <summary>
/// Both items accept values from the client, so they hold what the client reports about its
/// tutorial and nothing that is computed here.
/// </summary>
public sealed class TutorialModel(Inventory inventory, SaveModel.Tutorial saved)
{
    public InventoryItem<bool> IsCompleted { get; } =
        inventory.ClientItem(InventoryCode.Tutorial.IsCompleted, () => saved.IsCompleted, value => saved.IsCompleted = value);

    public InventoryItem<byte> CurrentStage { get; } =
        inventory.ClientItem(InventoryCode.Tutorial.CurrentStage, () => saved.CurrentStage, value => saved.CurrentStage = value);
}

public sealed class AnalyticsModel(Inventory inventory, SaveModel.Analytics saved)
{
    // The client writes this list, and a profile that outgrows one bus message could never be saved again.
    private const int MaxEvents = 2000;

    /// <summary>
    /// The setter copies into a new list: null becomes an empty list, and of 2500 events only the
    /// first 2000 stay. Adding to the list in place would bypass this setter and therefore the
    /// limit.
    /// </summary>
    public InventoryItem<List<int>> CompletedEvents { get; } = inventory.ClientItem(
        InventoryCode.Analytics.CompletedEvents,
        () => saved.CompletedEvents,
        value => saved.CompletedEvents = [.. (value ?? []).Take(MaxEvents)]);
}

public sealed class StatisticsModel(Inventory inventory, SaveModel.Statistics saved)
{
    public InventoryItem<int> TotalBattlesPlayed { get; } =
        inventory.ServerItem(InventoryCode.Statistics.TotalBattlesPlayed, () => saved.TotalBattles, value => saved.TotalBattles = value);

    public InventoryItem<long> RegistrationTimestamp { get; } = inventory.ServerItem(
        InventoryCode.Statistics.RegistrationTimestamp, () => saved.RegistrationTimestamp, value => saved.RegistrationTimestamp = value);
}

public sealed class EmojisModel(Inventory inventory, SaveModel.Emoji saved)
{
    /// <summary>
    /// The setter keeps the very list it is given, with no copy, so the caller must not reuse that
    /// list for something else. After an edit in place, call MakeChanged, because the setter has
    /// not run.
    /// </summary>
    public InventoryItem<List<int>> UserEmojis { get; } =
        inventory.ServerItem(InventoryCode.EmojisCode.UserEmojis, () => saved.UserEmojis, value => saved.UserEmojis = value);

    public InventoryItem<List<int>> UserActiveEmojis { get; } = inventory.ServerItem(
        InventoryCode.EmojisCode.UserActiveEmojis, () => saved.UserActiveEmojis, value => saved.UserActiveEmojis = value);
}
