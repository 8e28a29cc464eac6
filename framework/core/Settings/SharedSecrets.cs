using System.Text;
using Newtonsoft.Json.Linq;

namespace Vek.Core.Settings;

/// <summary>
/// What clients and servers must both know to understand each other. Each value comes from its environment variable
/// (VEK_KEY_PREFIX for "key_prefix"), else from the file that <see cref="FileVariable"/> names, else from the
/// development file.
/// </summary>
public sealed record SharedSecrets
{
    /// <summary>The environment variable that names another file.</summary>
    public const string FileVariable = "VEK_SECRETS_FILE";

    // What development values begin with, so that they are known for what they are wherever they were copied.
    private const string DevelopmentMark = "development";

    private static SharedSecrets? _current;

    /// <summary>The process's secrets, read on first use. A test or a start-up option puts others in their place.</summary>
    public static SharedSecrets Current
    {
        get => _current ??= Load(Environment.GetEnvironmentVariable(FileVariable) ?? DevelopmentFile);
        set => _current = value;
    }

    public static string DevelopmentFile => Path.Combine(AppContext.BaseDirectory, "content", "Settings", "secrets.development.json");

    /// <summary>The 16 bytes that message ciphers start from.</summary>
    public required byte[] CipherVector { get; init; }

    /// <summary>32 characters that go into the key of every session.</summary>
    public required string KeyExchangeSalt { get; init; }

    /// <summary>32 characters that go into the key of every web request, before its own part.</summary>
    public required string KeyPrefix { get; init; }

    /// <summary>32 characters after that part.</summary>
    public required string KeySuffix { get; init; }

    /// <summary>The 32 symbols of invite codes. Their order must never change: codes travel between devices.</summary>
    public required string Mask { get; init; }

    /// <summary>True while any key is one that everybody can read in the repository.</summary>
    public bool AreDevelopmentValues =>
        new[] { Encoding.ASCII.GetString(CipherVector), KeyExchangeSalt, KeyPrefix, KeySuffix }
            .Any(IsDevelopmentValue);

    /// <summary>Whether this password or key is one of those in the repository.</summary>
    public static bool IsDevelopmentValue(string? secret) => secret?.StartsWith(DevelopmentMark, StringComparison.Ordinal) == true;

    /// <summary>Refuses a missing or malformed value by its name.</summary>
    public static SharedSecrets Load(string path)
    {
        var file = File.Exists(path) ? JObject.Parse(File.ReadAllText(path)) : [];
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
            var value = Environment.GetEnvironmentVariable(variable) ?? (string?)file[name];
            return value is { Length: 32 } && isValid(value)
                ? value
                : throw new InvalidDataException($"{variable}, or \"{name}\" in {path}, must be {expected}");
        }
    }

    /// <summary>Never the values: this text may end in a log.</summary>
    public override string ToString() => AreDevelopmentValues ? "development secrets" : "secrets";

    private static bool IsPrintable(string value) => value.All(symbol => symbol is >= ' ' and <= '~');

    private static bool IsAlphabet(string value) =>
        value.Distinct().Count() == value.Length && value.All(symbol => char.IsAsciiLetterUpper(symbol) || char.IsAsciiDigit(symbol));
}
