/*
 * Defines the analytics events of the lobby, from opening it to changes of vehicle, language, name
 * and gold. The overrides of AddParams don't call the base, which adds nothing; GetParams has put
 * in the player id before they run. The language and name events take the old value from live
 * state when their parameters are built, and only the new one from the constructor.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Model.Vehicles;
using System.Globalization;
using Vek.Cloud.Client.Players;
using Vek.Core.Texts;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>
/// Serves as it is for an action without parameters, such as the connection steps.
/// </summary>
public class LobbyEvent(string eventName) : AnalyticsEvent(eventName);

public sealed class LobbyOpenEvent() : AnalyticsEvent("lobby_opened");

public sealed class LobbyTankEvent(string eventName, VehicleConfig.Identifier vehicle) : LobbyEvent(eventName)
{
    protected override void AddParams(Dictionary<string, object?> parameters) => parameters["tank_id"] = vehicle.ToString();
}

/// <summary>The analytics event of a language change. Launch it before the new language is stored.</summary>
public sealed class LobbyChangeLangEvent(LanguageType language) : LobbyEvent("language_changed")
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        // Once the new language is stored, this would return it and both parameters would be
        // equal.
        parameters["old_language"] = Language.GetLanguage().ToString();
        parameters["new_language"] = language.ToString();
    }
}

/// <summary>The analytics event of a name change. Launch it before the hero takes the new name.</summary>
public sealed class LobbyChangeNameEvent(string newName) : LobbyEvent("username_changed")
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        parameters["old_nickname"] = Hero.Instance.Player.Name;
        parameters["new_nickname"] = newName;
        // "True" as long as the tutorial is unfinished, which sets a name chosen during it apart
        // from a later change.
        parameters["is_tutorial"] = (!LocalProfile.Instance.Tutorial.IsCompleted).ToString();
    }
}

/// <summary>
/// Both amounts are sent each time, as culture-independent text.
/// </summary>
public sealed class SoftCurrencyEvent(int earned, int spent) : LobbyEvent("gold_transaction")
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        parameters["earned"] = earned.ToString(CultureInfo.InvariantCulture);
        parameters["spent"] = spent.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>
/// The two constants are values for the step, which is sent unchecked.
/// </summary>
public sealed class ForceUpdateEvent(string step) : AnalyticsEvent("force_update_tracker")
{
    public const string NotificationShown = "notification_shown";
    public const string StoreButtonPressed = "store_button_pressed";

    protected override void AddParams(Dictionary<string, object?> parameters) => parameters["update_step"] = step;
}
