using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;

namespace Grimtread.Client.Unplaced.Texts;

/// <summary>The description of a vehicle's main attack: a text key, and the configuration values for its placeholders.</summary>
public sealed class AttackInfo(string localizationKey, Func<VehicleConfig, object[]> values)
{
    public string LocalizationKey => localizationKey;

    /// <summary>The translated text with its placeholders unfilled.</summary>
    public string GetDescriptionString() => Localization.Get(localizationKey);

    public string GetAttackDescription(VehicleConfig vehicleConfig) => Localization.Get(localizationKey, values(vehicleConfig));
}
