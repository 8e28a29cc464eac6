using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players.Missions;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Vek.Core.Configuration;
using Vek.Core.Logging;

namespace Grimtread.Server.Players.Inventories;

/// <summary>
/// The lobby's working view of a saved profile. Its items read and write the saved model directly and synchronise it with the client.
/// </summary>
public sealed class GameInventory
{
    private readonly Inventory _inventory;
    private readonly SaveModel _model;

    /// <summary>Registers the items in the actor's inventory.</summary>
    public GameInventory(Profile profile)
    {
        _inventory = profile.Actor.Inventory;
        var model = _model = profile.Save.Model;
        Currency = new CurrencyModel(_inventory, model.CurrencyData);
        Tutorial = new TutorialModel(_inventory, model.TutorialData);
        Slots = new SlotsModel(_inventory, model.SlotsData);
        Player = new PlayerModel(_inventory, model.PlayerData);
        Analytics = new AnalyticsModel(_inventory, model.AnalyticsData);
        Statistics = new StatisticsModel(_inventory, model.StatisticsData);
        Emoji = new EmojisModel(_inventory, model.EmojiData);
    }

    public CurrencyModel Currency { get; }

    public TutorialModel Tutorial { get; }

    public SlotsModel Slots { get; }

    public PlayerModel Player { get; }

    public AnalyticsModel Analytics { get; }

    public StatisticsModel Statistics { get; }

    public EmojisModel Emoji { get; }

    /// <summary>
    /// The player's weekly missions. Their items are registered on first use, so clients receive them only from a lobby that runs missions.
    /// </summary>
    public WeeklyMissionsModel WeeklyMissions => field ??= new WeeklyMissionsModel(_inventory, _model.WeeklyMissions);

    /// <summary>
    /// The player's championship. Its items are registered on first use, so clients receive them only from a lobby that runs championships.
    /// </summary>
    public ChampionshipModel Championship => field ??= new ChampionshipModel(_inventory, _model.ChampionshipData);

    /// <summary>The box that a configured reward stands for, or null for the kinds that are not boxes of items.</summary>
    public static Box? ConvertRewardToServerBox(GameRewardItem.Base? itemBase) => itemBase switch
    {
        null or GameRewardItem.ReferencedBox or GameRewardItem.BattleModeReward => null,
        GameRewardItem.BoxItem single => new Box { Items = [single.RewardBoxItem!] },
        GameRewardItem.CustomBox custom => custom.RewardBox,
        _ => throw new ArgumentOutOfRangeException(nameof(itemBase), itemBase.GetType().Name, "This kind of reward has no box."),
    };

    /// <summary>Sends the changed items to the client now.</summary>
    public void InstantSync() => _inventory.InstantSyncData(fullSync: false);

    /// <summary>Selects the first vehicle when the player has no slot for the selected one.</summary>
    public void Validate()
    {
        if (Slots.FindVehicleSlot((VehicleConfig.Identifier)Player.SelectedVehicle.Value) != null)
            return;
        if (Slots.GetVehicleSlots() is [var first, ..])
            Player.SelectedVehicle.Value = (int)first.VehicleConfigId;
        else
            Log.Error("Cannot get any vehicle for selection");
    }

    /// <summary>Resets vehicles and gear to the default tank, and both leagues to the first.</summary>
    public void ClearProfile()
    {
        Slots.Clear();
        Slots.Unlock(VehicleConfig.Identifier.TankHeavy01);
        Player.CurrentLeague.Value = 1;
        Player.MaxLeague.Value = 1;
    }

    public bool CanBuy(int hardCurrency, int softCurrency) =>
        (hardCurrency <= 0 || Currency.Primary.Value >= hardCurrency) && (softCurrency <= 0 || Currency.Secondary.Value >= softCurrency);

    public void AddHardCurrency(int amount) => Currency.Primary.Value += amount;

    public void RemoveHardCurrency(int amount) => Currency.Primary.Value -= amount;

    public void AddSoftCurrency(int amount) => Currency.Secondary.Value = int.CreateSaturating((long)Currency.Secondary.Value + amount);

    /// <summary>Subtracts gold. The balance stops at 0, so test <see cref="CanBuy"/> first.</summary>
    public void RemoveSoftCurrency(int amount) => Currency.Secondary.Value = Math.Max(0, Currency.Secondary.Value - amount);

    public void AddPremiumTokens(int amount) => Currency.PrimaryToken.Value += amount;

    public void AddRegularTokens(int amount) => Currency.SecondaryToken.Value += amount;

    public void ResetRegularTokens() => Currency.SecondaryToken.Value = 0;

    /// <summary>Grants the contents of a box.</summary>
    public void AddItems(IEnumerable<BoxItem> items, UserCategory userCategory)
    {
        foreach (var item in items)
            AddItem(item);
        Slots.UpgradeZeroCommanderSlots(userCategory);
        InstantSync();
    }

    /// <summary>Replaces the vehicle's talents and charges the price, which the caller has checked.</summary>
    public void SetTalents(VehicleSlot vehicle, IEnumerable<short> talents, int price)
    {
        RemoveSoftCurrency(price);
        Slots.SetTalents(vehicle, talents);
        InstantSync();
    }

    /// <summary>Buys the vehicle's next level. Returns false, and changes nothing, when the player can't afford it.</summary>
    public bool TryUpgrade(VehicleSlot vehicle, UserCategory userCategory)
    {
        var cost = vehicle.GetUpgradeRequirements(userCategory)?.Cost
            ?? throw new InvalidOperationException($"{vehicle.VehicleConfigId} has no requirements for level {vehicle.Level + 1}.");
        if (!CanBuy(0, cost))
            return false;

        RemoveSoftCurrency(cost);
        Slots.Upgrade(vehicle);
        InstantSync();
        return true;
    }

    /// <summary>Buys the commander's next level. Returns false, and changes nothing, at the last level or without gold or parts.</summary>
    public bool TryUpgrade(CommanderSlot commander, UserCategory userCategory)
    {
        if (commander.IsMaxLevel)
            return false;
        var requirements = commander.UpgradeRequirements(userCategory)
            ?? throw new InvalidOperationException($"{commander.CommanderConfigId} has no requirements for level {commander.Level + 1}.");
        if (!CanBuy(0, requirements.Cost) || commander.PartsCount < requirements.PartsCount)
            return false;

        RemoveSoftCurrency(requirements.Cost);
        Slots.Upgrade(commander, userCategory);
        InstantSync();
        return true;
    }

    public void UnselectGear(VehicleSlot vehicle, GearConfig.SlotType gearSlot)
    {
        switch (gearSlot)
        {
            case GearConfig.SlotType.Body:
                (vehicle.BodyGearSlot, vehicle.BodyGearId) = (null, GearConfig.Identifier.Undefined);
                break;
            case GearConfig.SlotType.Cannon:
                (vehicle.CannonGearSlot, vehicle.CannonGearId) = (null, GearConfig.Identifier.Undefined);
                break;
            case GearConfig.SlotType.Engine:
                (vehicle.EngineGearSlot, vehicle.EngineGearId) = (null, GearConfig.Identifier.Undefined);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(gearSlot), gearSlot, "Expected body, cannon or engine.");
        }

        Slots.MakeVehiclesChanged();
        Slots.MakeGearsChanged();
        InstantSync();
    }

    /// <summary>Assigns a commander to the vehicle; null removes the current one.</summary>
    public void SelectCommander(VehicleSlot vehicle, CommanderSlot? commander)
    {
        vehicle.CommanderSlot = commander;
        vehicle.CommanderId = commander?.CommanderConfigId ?? CommanderConfig.Identifier.Undefined;
        Slots.MakeVehiclesChanged();
        Slots.MakeCommandersChanged();
        InstantSync();
    }

    private void AddItem(BoxItem item)
    {
        switch (item)
        {
            case SoftCurrencyBoxItem:
                AddSoftCurrency(item.Amount);
                break;
            case HardCurrencyBoxItem:
                AddHardCurrency(item.Amount);
                break;
            case PremiumTokenBoxItem:
                AddPremiumTokens(item.Amount);
                break;
            case BasePartBoxItem parts:
                Slots.Add(parts.Part, item.Amount);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(item), item.Type, "Unknown kind of box item.");
        }
    }
}
