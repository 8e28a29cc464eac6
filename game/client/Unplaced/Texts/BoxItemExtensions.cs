using Grimtread.Client.Session.Profile;
using Grimtread.Model.Rewards;

namespace Grimtread.Client.Unplaced.Texts;

public static class BoxItemExtensions
{
    /// <summary>Returns the player's amount of the item before it was added, for a reward screen to count up from.</summary>
    public static int PrevCount(this BoxItem boxItem)
    {
        var profile = LocalProfile.Instance;
        var current = boxItem switch
        {
            HardCurrencyBoxItem => profile.Currency.Primary.Value,
            SoftCurrencyBoxItem => profile.Currency.Secondary.Value,
            PremiumTokenBoxItem => profile.Currency.PrimaryToken.Value,
            PartBoxItem { Part: VehiclePart part } => profile.Slots.GetVehicleSlot(part.VehicleConfigId)?.PartsCount,
            PartBoxItem { Part: GearPart part } => profile.Slots.GetGearSlot(part.GearConfigId)?.PartsCount,
            _ => null,
        };

        return current - boxItem.Amount ?? 0;
    }
}
