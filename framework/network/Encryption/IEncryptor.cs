namespace Vek.Network.Encryption;

/// <summary>Turns texts and whole datagrams unreadable for whoever lacks the key, and back.</summary>
public interface IEncryptor
{
    string Key { get; }

    string Encrypt(string text);

    string Decrypt(string text);

    byte[] Encrypt(byte[] data);

    byte[] Decrypt(byte[] data);

    /// <summary>Encrypts into a buffer that may be reused by the next call. One thread at a time.</summary>
    ReadOnlySpan<byte> EncryptDatagram(ReadOnlySpan<byte> data) => Encrypt(data.ToArray());
}
