using System.Security.Cryptography;
using System.Text;
using Vek.Core.Logging;
using Vek.Core.Settings;

namespace Vek.Network.Encryption;

/// <summary>
/// AES in CBC mode with PKCS7 padding. Keys are texts: their ASCII characters are the key's bytes, so the
/// 32 hexadecimal digits of a digest make a 256-bit key. Every message starts from the vector that client and
/// servers share, and nothing proves that a message was not changed: this keeps onlookers out, no more.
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

    /// <summary>Gives the same bytes as <see cref="Encrypt(byte[])"/> without allocating.</summary>
    public ReadOnlySpan<byte> EncryptDatagram(ReadOnlySpan<byte> data)
    {
        var length = (data.Length / BlockSize + 1) * BlockSize;
        if (_datagram.Length < length)
            _datagram = new byte[Math.Max(length, _datagram.Length * 2)];

        data.CopyTo(_datagram);
        _datagram.AsSpan(data.Length..length).Fill((byte)(length - data.Length)); // PKCS7

        // The cipher is kept, so it chains on from the last block that it made. Cancelling that out starts it from the vector again.
        var vector = Vector;
        for (var i = 0; i < BlockSize; i++)
            _datagram[i] ^= (byte)(_chain[i] ^ vector[i]);

        (_datagramCipher ??= CreateDatagramCipher()).TransformBlock(_datagram, 0, length, _datagram, 0);
        _datagram.AsSpan(length - BlockSize, BlockSize).CopyTo(_chain);
        return _datagram.AsSpan(0, length);
    }

    /// <summary>The decrypted bytes, or an empty array (and log lines) for data that this key did not make.</summary>
    public byte[] Decrypt(byte[] data)
    {
        lock (_lock)
            return DecryptBytes(data, _key, Vector);
    }

    /// <summary>The encrypted UTF-8 bytes of the text, as Base64.</summary>
    public string Encrypt(string text) => EncryptString(text, _key, Vector);

    /// <summary>The reverse of <see cref="Encrypt(string)"/>; throws for a text that this key did not make.</summary>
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
