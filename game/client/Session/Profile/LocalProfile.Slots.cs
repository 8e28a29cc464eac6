using Grimtread.Model.Accounts;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client.Inventory;

namespace Grimtread.Client.Session.Profile;

public partial class LocalProfile
{
    public sealed class SlotsData
    {
        public SlotsData()
        {
            VehicleSlots.OnChange += (_, _) => UpdateVehicleSlots();
            GearSlots.OnChange += (_, _) => UpdateVehicleSlots();
            CommanderSlots.OnChange += (_, _) => UpdateVehicleSlots();
        }

        public InventoryItem<List<VehicleSlot>> VehicleSlots { get; } = Item<List<VehicleSlot>>(InventoryCode.Slots.Vehicles);

        public InventoryItem<List<GearSlot>> GearSlots { get; } = Item<List<GearSlot>>(InventoryCode.Slots.Gears);

        public InventoryItem<List<CommanderSlot>> CommanderSlots { get; } = Item<List<CommanderSlot>>(InventoryCode.Slots.Commanders);

        public int OpenedVehiclesCount => VehicleSlots.ValueOrDefault?.Count(slot => slot.Level > 0) ?? 0;

        public VehicleSlot? GetVehicleSlot(VehicleConfig.Identifier vehicle) =>
            VehicleSlots.ValueOrDefault?.Find(slot => slot.VehicleConfigId == vehicle);

        public GearSlot? GetGearSlot(GearConfig.Identifier gear) => GearSlots.ValueOrDefault?.Find(slot => slot.GearConfigId == gear);

        public CommanderSlot? GetCommanderSlot(CommanderConfig.Identifier commander) =>
            CommanderSlots.ValueOrDefault?.Find(slot => slot.CommanderConfigId == commander);

        public bool IsOpened(VehicleConfig.Identifier vehicle) => GetVehicleSlot(vehicle) is { Level: > 0 };

        public bool IsSkinOwned(VehicleConfig.Identifier vehicle, int index) =>
            index == 0 || index < VehicleSlot.SkinCount && GetVehicleSlot(vehicle) is { } slot && (slot.OwnedSkins >> index & 1) != 0;

        private void UpdateVehicleSlots()
        {
            foreach (var slot in VehicleSlots.ValueOrDefault ?? [])
                slot.Setup(GearSlots.ValueOrDefault ?? [], CommanderSlots.ValueOrDefault ?? []);
        }
    }
}
