namespace Vek.Network.Encryption;

/// <summary>Symmetric encryption of strings and datagrams.</summary>
public interface IEncryptor
{
    string Key { get; }

    string Encrypt(string text);

    string Decrypt(string text);

    byte[] Encrypt(byte[] data);

    byte[] Decrypt(byte[] data);

    /// <summary>Encrypts into a buffer that the next call may reuse. Not thread-safe.</summary>
    ReadOnlySpan<byte> EncryptDatagram(ReadOnlySpan<byte> data) => Encrypt(data.ToArray());
}
