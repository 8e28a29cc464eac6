using Newtonsoft.Json;
using Vek.Core.Settings;
using Vek.Core.Texts;
using Vek.Network.Encryption;

namespace Vek.Network.Web;

/// <summary>
/// The encrypted texts of web requests and replies, for both ends: a few arbitrary characters, then the cipher as Base64.
/// </summary>
public static class WebEnvelope
{
    public const int Protocol = 1;

    private const int PrefixLength = 4;

    /// <summary>The key of what was encrypted at this time.</summary>
    public static string GenerateKey(long time)
    {
        var secrets = SharedSecrets.Current;
        return Tools.MD5(secrets.KeyPrefix + time + secrets.KeySuffix);
    }

    public static string Encrypt(string json, long time) =>
        Random.Instance.String(PrefixLength) + new AES(GenerateKey(time)).Encrypt(json);

    /// <summary>Throws for a text that was not encrypted at this time.</summary>
    public static string Decrypt(string data, long time) => new AES(GenerateKey(time)).Decrypt(data[PrefixLength..]);

    /// <summary>False for a text that has no room for anything encrypted.</summary>
    public static bool HasPayload(string data) => data.Length > PrefixLength;
}

/// <summary>What a web service is sent, as JSON in the form field "request".</summary>
public sealed class PostData
{
    /// <summary>Global milliseconds; the key of <see cref="Data"/> is made with it.</summary>
    public long Time { get; init; }

    public int Protocol { get; init; } = WebEnvelope.Protocol;

    public string Data { get; init; } = string.Empty;
}

/// <summary>What a web service answers.</summary>
public sealed class WebReply
{
    /// <summary>Anything but 0 is success.</summary>
    [JsonProperty("result")]
    public int Result { get; init; }

    /// <summary>The key of <see cref="Data"/> is made with it.</summary>
    [JsonProperty("time")]
    public long Time { get; init; }

    [JsonProperty("protocol")]
    public int Protocol { get; init; }

    [JsonProperty("error")]
    public string? Error { get; init; }

    [JsonProperty("data")]
    public string? Data { get; init; }
}
