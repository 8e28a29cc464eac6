using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vek.Core.Settings;

/// <summary>
/// Keys shared by clients and servers. Each value comes from its environment variable (VEK_KEY_PREFIX for "key_prefix"), otherwise from the
/// file named by <see cref="FileVariable"/>, otherwise from the shipped file.
/// </summary>
public sealed record SharedSecrets
{
    /// <summary>The environment variable that holds the path of the secrets file.</summary>
    public const string FileVariable = "VEK_SECRETS_FILE";

    // Prefix of all development values, so that they are recognized wherever they are copied.
    private const string DevelopmentMark = "development";

    private static SharedSecrets? _current;

    /// <summary>The process's secrets, loaded on first use. Tests and startup options can replace them.</summary>
    public static SharedSecrets Current
    {
        get => _current ??= Load(Environment.GetEnvironmentVariable(FileVariable) ?? ShippedFile);
        set => _current = value;
    }

    /// <summary>The file that comes with the program. It holds development values, or in a download those of its servers.</summary>
    public static string ShippedFile => Path.Combine(AppContext.BaseDirectory, "content", "Settings", "secrets.json");

    /// <summary>The 16-byte initialization vector of the message ciphers.</summary>
    public required byte[] CipherVector { get; init; }

    /// <summary>32-character salt for every session key.</summary>
    public required string KeyExchangeSalt { get; init; }

    /// <summary>32-character prefix of the key material of every web request.</summary>
    public required string KeyPrefix { get; init; }

    /// <summary>32-character suffix of the key material of every web request.</summary>
    public required string KeySuffix { get; init; }

    /// <summary>The 32-character alphabet of invite codes. Its order must never change, because codes are shared between devices.</summary>
    public required string Mask { get; init; }

    /// <summary>True if any key is a public development value from the repository.</summary>
    public bool AreDevelopmentValues =>
        new[] { Encoding.ASCII.GetString(CipherVector), KeyExchangeSalt, KeyPrefix, KeySuffix }
            .Any(IsDevelopmentValue);

    /// <summary>Checks whether a password or key is a public development value from the repository.</summary>
    public static bool IsDevelopmentValue(string? secret) => secret?.StartsWith(DevelopmentMark, StringComparison.Ordinal) == true;

    /// <summary>Loads the secrets. Throws an exception that names any missing or malformed value.</summary>
    public static SharedSecrets Load(string path)
    {
        var file = File.Exists(path) ? Parse(path) : null;
        return new SharedSecrets
        {
            CipherVector = Convert.FromHexString(Read("cipher_vector", "32 hexadecimal digits", v => v.All(char.IsAsciiHexDigit))),
            KeyExchangeSalt = Read("key_exchange_salt", "32 printable ASCII characters", IsPrintable),
            KeyPrefix = Read("key_prefix", "32 printable ASCII characters", IsPrintable),
            KeySuffix = Read("key_suffix", "32 printable ASCII characters", IsPrintable),
            Mask = Read("invite_alphabet", "32 different upper-case letters and digits", IsAlphabet),
        };

        string Read(string name, string expected, Predicate<string> isValid)
        {
            var variable = "VEK_" + name.ToUpperInvariant();
            var value = Environment.GetEnvironmentVariable(variable) ?? (string?)file?[name];
            if (value == null && file == null)
                throw new FileNotFoundException($"The secrets file {path} doesn't exist. {FileVariable} must name it.");

            return value is { Length: 32 } && isValid(value)
                ? value
                : throw new InvalidDataException($"{variable}, or \"{name}\" in {path}, must be {expected}");
        }
    }

    /// <summary>Omits the secret values, because the result may be logged.</summary>
    public override string ToString() => AreDevelopmentValues ? "development secrets" : "secrets";

    private static JObject Parse(string path)
    {
        try
        {
            return JObject.Parse(File.ReadAllText(path));
        }
        catch (JsonReaderException exception)
        {
            throw new InvalidDataException($"{path} is not valid JSON: see line {exception.LineNumber}"); // the exception quotes the text
        }
    }

    private static bool IsPrintable(string value) => value.All(symbol => symbol is >= ' ' and <= '~');

    private static bool IsAlphabet(string value) =>
        value.Distinct().Count() == value.Length && value.All(symbol => char.IsAsciiLetterUpper(symbol) || char.IsAsciiDigit(symbol));
}
