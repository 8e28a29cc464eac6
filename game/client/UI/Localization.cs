using System.Globalization;
using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Localization;
using Vek.Engine.Input;

namespace Grimtread.Client.UI;

/// <summary>Translates text keys into the player's language.</summary>
public static class Localization
{
    public static string Get(string key) => LocalizationManager.Instance.Translate(key);

    /// <summary>Translates the key and fills in its placeholders.</summary>
    public static string Get(string key, params ReadOnlySpan<object?> args) => string.Format(CultureInfo.InvariantCulture, Get(key), args);

    /// <summary>Translates one of a vehicle's texts: "title", "type", "description", "ability", "range" and so on.</summary>
    public static string OfVehicle(VehicleConfig.Identifier vehicle, string text) => Get($"[{vehicle.GetJsonPropertyName()}_{text}]");

    /// <summary>
    /// Translates an instruction for the player's device: with mouse and keys, the key ending in _mouse is used where it exists.
    /// </summary>
    public static string ForDevice(string key)
    {
        var mouseKey = $"{key.TrimEnd(']')}_mouse]";
        return LastInput.IsMouseOrKeys && Get(mouseKey) is var text && text != mouseKey ? text : Get(key);
    }

    /// <summary>Chooses the wording for the device: "tap" on a touch screen, "click" with a mouse.</summary>
    public static string PointerKey(string tapKey, string clickKey) => LastInput.IsMouseOrKeys ? clickKey : tapKey;
}
