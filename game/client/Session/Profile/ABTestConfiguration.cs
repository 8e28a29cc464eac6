using Grimtread.Client.Platform.Storage;
using Grimtread.Model;
using Newtonsoft.Json;
using Vek.Core.Configuration;

namespace Grimtread.Client.Session.Profile;

/// <summary>The A/B test that this client takes part in, which decides whose configuration files it reads.</summary>
public static class ABTestConfiguration
{
    public static int TestId { get; private set; }

    public static int CategoryId { get; private set; }

    public static UserCategory UserCategory { get; private set; } = UserCategory.A;

    public static string CategoryName { get; private set; } = "";

    /// <summary>Resets to category A, outside of any test.</summary>
    public static void Configurate() => Configurate(new ABTestResponse());

    public static void Configurate(ABTestResponse? response)
    {
        if (response == null)
            return;

        TestId = response.TestId;
        CategoryId = response.CategoryId;
        UserCategory = response.CategoryIndex;
        CategoryName = response.CategoryName;
    }
}

public sealed record ABTestRequest(
    [property: JsonProperty("version")] int Version,
    [property: JsonProperty("device_id")] string DeviceId,
    [property: JsonProperty("google_id")] string? GoogleId,
    [property: JsonProperty("apple_id")] string? AppleId,
    [property: JsonProperty("facebook_id")] string? FacebookId)
{
    public static ABTestRequest Create() => new(
        Application.Version,
        Vek.Toolkit.Device.DeviceId.Value,
        LocalStorage.GetGoogleId(),
        LocalStorage.GetAppleId(),
        LocalStorage.GetFacebookId());
}

public sealed class ABTestResponse
{
    [JsonProperty("test_id")]
    public int TestId { get; set; }

    [JsonProperty("category_id")]
    public int CategoryId { get; set; }

    [JsonProperty("category_index")]
    public UserCategory CategoryIndex { get; set; } = UserCategory.A;

    [JsonProperty("category_name")]
    public string CategoryName { get; set; } = "";
}
