/*
 * Loads a continent and a country code as JSON through a GET request. A failed request launches a
 * lobby event and fails the task. A response goes to OnResponse, which parses it and sets both
 * codes before it completes the task, so that subscribers can read them.
 */
using Grimtread.Client.Platform.Analytics;
using Grimtread.Model;
using Newtonsoft.Json;
using Vek.Core.Logging;
using Vek.Core.Tasks;
using Vek.Network.Web;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>Asks the operator's geolocation service for the player's continent and country.</summary>
public sealed class LoadGeoDataTask : SubscribableTask<LoadGeoDataTask>
{
    public string? ContinentISOCode { get; private set; }

    public string? CountryISOCode { get; private set; }

    protected override void Activate()
    {
        base.Activate();
        new SendRequestTask(SendRequestTask.RequestType.GET, OutsideServices.Current.GeolocationGate, null).Launch(
            request => OnResponse(request.Response ?? ""),
            _ =>
            {
                new LobbyEvent("error_load_geo").Launch();
                Fail();
            });
    }

    private void OnResponse(string text)
    {
        GeoModel? reply = null;
        try
        {
            reply = JsonConvert.DeserializeObject<GeoModel>(text);
        }
        catch (JsonException)
        {
            // The text is cut to 200 characters and its line breaks become spaces, which keeps the
            // log entry short and on one line.
            Log.Error("geo json parse error, json = " + text[..Math.Min(text.Length, 200)].ReplaceLineEndings(" "));
        }

        // Null after a parse error, but also for empty text or a JSON null, for which
        // DeserializeObject doesn't throw.
        if (reply == null)
        {
            Fail();
            return;
        }

        (ContinentISOCode, CountryISOCode) = reply;
        Log.Info($"Loaded geo data, continent = {ContinentISOCode}, country {CountryISOCode}");
        Complete();
    }

    /// <summary>
    /// The record's Deconstruct follows the parameter order, and OnResponse relies on it: swapping
    /// the two strings would compile and swap the codes. A field missing from the JSON gives null,
    /// and the task still completes.
    /// </summary>
    private sealed record GeoModel([JsonProperty("continent_code")] string? Continent, [JsonProperty("country_code")] string? Country);
}
