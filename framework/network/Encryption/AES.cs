using System.Security.Cryptography;
using System.Text;
using Vek.Core.Logging;
using Vek.Core.Settings;

namespace Vek.Network.Encryption;

/// <summary>
/// AES-CBC with PKCS7 padding. The key string's ASCII bytes are the key, so a 32-digit hex digest gives 256 bits. All messages use the same
/// shared IV and are not authenticated, so this only deters casual eavesdropping.
/// </summary>
public sealed class AES : IEncryptor
{
    private const int BlockSize = 16;

    private readonly Lock _lock = new();
    private readonly byte[] _key;
    private readonly byte[] _chain = new byte[BlockSize];
    private ICryptoTransform? _datagramCipher;
    private byte[] _datagram = [];

    public AES(string key)
    {
        _key = Encoding.ASCII.GetBytes(key);
        Key = key;
    }

    public string Key { get; }

    private static byte[] Vector => SharedSecrets.Current.CipherVector;

    public byte[] Encrypt(byte[] data) => EncryptBytes(data, _key, Vector);

    /// <summary>Produces the same bytes as <see cref="Encrypt(byte[])"/> without allocating.</summary>
    public ReadOnlySpan<byte> EncryptDatagram(ReadOnlySpan<byte> data)
    {
        var length = (data.Length / BlockSize + 1) * BlockSize;
        if (_datagram.Length < length)
            _datagram = new byte[Math.Max(length, _datagram.Length * 2)];

        data.CopyTo(_datagram);
        _datagram.AsSpan(data.Length..length).Fill((byte)(length - data.Length)); // PKCS7

        // The reused transform chains from its last output block. XOR that block out and the IV in, to restart the chain.
        var vector = Vector;
        for (var i = 0; i < BlockSize; i++)
            _datagram[i] ^= (byte)(_chain[i] ^ vector[i]);

        (_datagramCipher ??= CreateDatagramCipher()).TransformBlock(_datagram, 0, length, _datagram, 0);
        _datagram.AsSpan(length - BlockSize, BlockSize).CopyTo(_chain);
        return _datagram.AsSpan(0, length);
    }

    /// <summary>Decrypts data. If decryption fails, logs the error and returns an empty array.</summary>
    public byte[] Decrypt(byte[] data)
    {
        lock (_lock)
            return DecryptBytes(data, _key, Vector);
    }

    /// <summary>Encrypts a string's UTF-8 bytes and returns them as Base64.</summary>
    public string Encrypt(string text) => EncryptString(text, _key, Vector);

    /// <summary>Decrypts the output of <see cref="Encrypt(string)"/>. Throws if decryption fails.</summary>
    public string Decrypt(string text) => DecryptString(text, _key, Vector);

    public static byte[] EncryptBytes(byte[] plainBytes, byte[] key, byte[] iv)
    {
        using var aes = Create(key);
        return aes.EncryptCbc(plainBytes, iv);
    }

    public static byte[] DecryptBytes(byte[] cipherBytes, byte[] key, byte[] iv)
    {
        try
        {
            using var aes = Create(key);
            return aes.DecryptCbc(cipherBytes, iv);
        }
        catch (CryptographicException exception)
        {
            Log.Info("error :: aes cipher bytes length = " + cipherBytes.Length);
            Log.Error(exception);
            return [];
        }
    }

    public static string EncryptString(string plainText, byte[] key, byte[] iv) =>
        Convert.ToBase64String(EncryptBytes(Encoding.UTF8.GetBytes(plainText), key, iv));

    public static string DecryptString(string cipherText, byte[] key, byte[] iv)
    {
        using var aes = Create(key);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(cipherText), iv));
    }

    private ICryptoTransform CreateDatagramCipher()
    {
        using var aes = Create(_key);
        (aes.IV, aes.Padding) = (_chain, PaddingMode.None);
        return aes.CreateEncryptor();
    }

    private static Aes Create(byte[] key)
    {
        var aes = Aes.Create();
        aes.Key = key;
        return aes;
    }
}
