/*
 * Checks how the shared secrets are read from a JSON file, validated and overridden by an
 * environment variable. Each test writes its own temporary file, usually a changed copy of the
 * valid text from Secrets, and loads it. The environment variable belongs to the whole process, so
 * Dispose has to clear it along with deleting the file.
 */
using Vek.Core.Settings;

namespace Vek.Core.Tests.Settings;

public sealed class SharedSecretsTests : IDisposable
{
    private readonly string _file = Path.GetTempFileName();

    public void Dispose()
    {
        File.Delete(_file);
        Environment.SetEnvironmentVariable("VEK_KEY_PREFIX", null);
    }

    [Fact]
    public void A_server_distinguishes_development_secrets_from_real_ones()
    {
        Assert.True(SharedSecrets.Load(SharedSecrets.ShippedFile).AreDevelopmentValues);

        File.WriteAllText(_file, Secrets());
        var own = SharedSecrets.Load(_file);
        Assert.False(own.AreDevelopmentValues);
        // The 32 hex digits become 16 bytes, and the last pair, ff, lands at index 15.
        Assert.Equal(255, own.CipherVector[15]);
        Assert.DoesNotContain(own.KeyPrefix, own.ToString());

        // The variable wins over the file's key_prefix, so a single development value now sits
        // among the file's own.
        Environment.SetEnvironmentVariable("VEK_KEY_PREFIX", SharedSecrets.Load(SharedSecrets.ShippedFile).KeyPrefix);
        Assert.True(SharedSecrets.Load(_file).AreDevelopmentValues); // one of them is enough
    }

    /// <summary>
    /// The salt has 32 characters, but é lies outside ASCII and takes two bytes in UTF-8. The
    /// alphabet has the right length but contains A twice.
    /// </summary>
    [Theory]
    [InlineData("cipher_vector", "tooshort")]
    [InlineData("key_exchange_salt", "thirty-two characters, one is é!")]
    [InlineData("invite_alphabet", "AACDEFGHIJKLMNOPQRSTUVWXYZ234567")]
    public void An_invalid_value_is_rejected_with_its_name(string name, string value)
    {
        // Puts the bad value in front and moves the old one into an extra property, "rest", so the
        // JSON stays valid and only the value can be at fault.
        File.WriteAllText(_file, Secrets().Replace($"\"{name}\": \"", $"\"{name}\": \"{value}\", \"rest\": \""));

        var error = Assert.Throws<InvalidDataException>(() => SharedSecrets.Load(_file));
        Assert.Contains(name, error.Message);
        // The message may end up in a log, so it names the setting but must not repeat the value.
        Assert.DoesNotContain(value, error.Message);
    }

    [Fact]
    public void A_missing_file_is_reported_as_missing_and_a_damaged_one_by_its_line()
    {
        File.WriteAllText(_file, Secrets().Replace("\"key_prefix\":", "key prefix"));
        Assert.Contains("line 4", Assert.Throws<InvalidDataException>(() => SharedSecrets.Load(_file)).Message);

        File.Delete(_file);
        Assert.Contains($"{_file} doesn't exist", Assert.Throws<FileNotFoundException>(() => SharedSecrets.Load(_file)).Message);
    }

    private static string Secrets() =>
        """
        {
          "cipher_vector": "000102030405060708090a0b0c0d0eff",
          "key_exchange_salt": "0123456789 0123456789 0123456789",
          "key_prefix": "prefix 6789 0123456789 012345678",
          "key_suffix": "suffix 6789 0123456789 012345678",
          "invite_alphabet": "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567"
        }
        """;
}
