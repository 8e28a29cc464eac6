using Newtonsoft.Json.Linq;
using Vek.Core.Content;

namespace Grimtread.Model;

/// <summary>
/// The addresses and keys of external services. Each value comes from its environment variable (GRIMTREAD_SUPPORT_EMAIL for
/// "support_email"), else from the settings file. Any may be empty, which turns off the feature that needs it.
/// </summary>
public sealed record OutsideServices
{
    private static OutsideServices? _current;

    /// <summary>The current values, loaded on first use. A test or a start-up option can replace them.</summary>
    public static OutsideServices Current
    {
        get => _current ??= Load(ContentFiles.PathOf("Settings", "services.json"));
        set => _current = value;
    }

    /// <summary>The environment in which the desktop client runs: "development" (also when empty) or "beta".</summary>
    public string Environment { get; init; } = "";

    /// <summary>The host of the config files. A bare host name is accessed over HTTPS.</summary>
    public string StaticGateDevelopment { get; init; } = "";

    public string StaticGateBeta { get; init; } = "";

    /// <summary>The master server's address: scheme and host, without a trailing slash.</summary>
    public string ApiGateDevelopment { get; init; } = "";

    public string ApiGateBeta { get; init; } = "";

    /// <summary>Whether players are matched with each other until they choose otherwise in the settings.</summary>
    public bool MatchOnlineEnabled { get; init; }

    /// <summary>The developer's key for the install attribution service.</summary>
    public string AttributionIdentifier { get; init; } = "";

    public string SupportEmail { get; init; } = "";

    public string PrivacyLink { get; init; } = "";

    /// <summary>The page from which players get a newer version of the game.</summary>
    public string StoreLink { get; init; } = "";

    /// <summary>The prefix of an invitation link, up to and including "/?invite=".</summary>
    public string InviteLinkBase { get; init; } = "";

    /// <summary>The address of a service that returns the caller's continent and country.</summary>
    public string GeolocationGate { get; init; } = "";

    /// <summary>The spreadsheet in which the waves are balanced.</summary>
    public string WaveSheetDocument { get; init; } = "";

    /// <summary>The credentials file for the wave spreadsheet.</summary>
    public string WaveSheetCredentials { get; init; } = "";

    public static OutsideServices Load(string path)
    {
        var file = File.Exists(path) ? JObject.Parse(File.ReadAllText(path)) : [];
        return new OutsideServices
        {
            Environment = Read("environment"),
            StaticGateDevelopment = Read("static_gate_development"),
            StaticGateBeta = Read("static_gate_beta"),
            ApiGateDevelopment = Read("api_gate_development"),
            ApiGateBeta = Read("api_gate_beta"),
            MatchOnlineEnabled = bool.TryParse(Read("match_online_enabled"), out var isOnline) && isOnline,
            AttributionIdentifier = Read("attribution_identifier"),
            SupportEmail = Read("support_email"),
            PrivacyLink = Read("privacy_link"),
            StoreLink = Read("store_link"),
            InviteLinkBase = Read("invite_link_base"),
            GeolocationGate = Read("geolocation_gate"),
            WaveSheetDocument = Read("wave_sheet_document"),
            WaveSheetCredentials = Read("wave_sheet_credentials"),
        };

        string Read(string name) =>
            System.Environment.GetEnvironmentVariable("GRIMTREAD_" + name.ToUpperInvariant()) ?? (string?)file[name] ?? "";
    }
}
