using Newtonsoft.Json;
using Vek.Core.Settings;
using Vek.Core.Texts;
using Vek.Network.Encryption;

namespace Vek.Network.Web;

/// <summary>
/// Encrypts and decrypts web request and response payloads. Format: four random characters, then the ciphertext as Base64.
/// </summary>
public static class WebEnvelope
{
    public const int Protocol = 1;

    private const int PrefixLength = 4;

    /// <summary>Derives the encryption key for a timestamp.</summary>
    public static string GenerateKey(long time)
    {
        var secrets = SharedSecrets.Current;
        return Tools.MD5(secrets.KeyPrefix + time + secrets.KeySuffix);
    }

    public static string Encrypt(string json, long time) =>
        Random.Instance.String(PrefixLength) + new AES(GenerateKey(time)).Encrypt(json);

    /// <summary>Decrypts a payload. Throws if it wasn't encrypted with this timestamp.</summary>
    public static string Decrypt(string data, long time) => new AES(GenerateKey(time)).Decrypt(data[PrefixLength..]);

    /// <summary>Checks that the string is longer than the random prefix.</summary>
    public static bool HasPayload(string data) => data.Length > PrefixLength;
}

/// <summary>The envelope of a web request, sent as JSON in the form field "request".</summary>
public sealed class PostData
{
    /// <summary>Global timestamp in milliseconds, from which the key of <see cref="Data"/> is derived.</summary>
    public long Time { get; init; }

    public int Protocol { get; init; } = WebEnvelope.Protocol;

    public string Data { get; init; } = string.Empty;
}

/// <summary>The envelope of a web service's response.</summary>
public sealed class WebReply
{
    /// <summary>Nonzero on success.</summary>
    [JsonProperty("result")]
    public int Result { get; init; }

    /// <summary>The timestamp from which the key of <see cref="Data"/> is derived.</summary>
    [JsonProperty("time")]
    public long Time { get; init; }

    [JsonProperty("protocol")]
    public int Protocol { get; init; }

    [JsonProperty("error")]
    public string? Error { get; init; }

    [JsonProperty("data")]
    public string? Data { get; init; }
}
