using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using Vek.Core.Settings;

namespace Vek.Testing;

/// <summary>
/// The scripted server's end of one connection. It shares no code with the client: it reads and writes the wire format by hand. It answers
/// pings, handshakes and the key exchange, and echoes requests as their own responses, except those that it is set to ignore.
/// </summary>
public sealed class ScriptedSession(Action<byte[]> send)
{
    public const byte IgnoredCode = 252;

    private const byte Request = 0;
    private const byte Response = 1;
    private const byte Event = 2;
    private const byte Ping = 3;
    private const byte Encryption = 4;
    private const byte Handshake = 5;

    private readonly BigInteger _modulus = 999_999_937;
    private readonly BigInteger _exponent = 877;
    private BigInteger _base;
    private BigInteger _shared;
    private byte[]? _key;
    private short _counter;

    /// <summary>The counters of everything that the client sent, in order.</summary>
    public List<short> Counters { get; } = [];

    public int EncryptedDatagrams { get; private set; }

    public void Receive(byte[] datagram)
    {
        if (_key != null)
        {
            datagram = NewCipher().DecryptCbc(datagram, SharedSecrets.Current.CipherVector);
            EncryptedDatagrams++;
        }

        using var data = new BinaryReader(new MemoryStream(datagram));
        while (data.BaseStream.Position < datagram.Length)
        {
            var length = data.ReadInt32();
            var head = data.ReadByte();
            Assert.Equal(length % 31, head >> 3);
            var code = data.ReadByte();
            Counters.Add(data.ReadInt16());
            Answer(head & 7, code, data.ReadBytes(length - 4));
        }
    }

    /// <summary>Sends a frame of an unknown type.</summary>
    public void SendUnknownFrame() => Send(7, 0, []);

    /// <summary>Sends an event without an error code: its mask of optional parameters is empty.</summary>
    public void SendEvent(byte code, params byte[] body) => Send(Event, code, [0, .. body]);

    private void Answer(int kind, byte code, byte[] body)
    {
        switch (kind)
        {
            case Request when code != IgnoredCode:
                Send(Response, code, [0, .. body]);
                break;
            case Ping:
                Send(Ping, 0, []);
                break;
            case Handshake:
                Send(Handshake, 0, []);
                break;
            case Encryption:
                ExchangeKeys(body[0], BitConverter.ToInt64(body, 1));
                break;
        }
    }

    private void ExchangeKeys(byte step, long value)
    {
        switch (step)
        {
            case 0:
                _base = value;
                SendStep(step, _modulus);
                break;
            case 1:
                _shared = BigInteger.ModPow(value, _exponent, _modulus);
                SendStep(step, BigInteger.ModPow(_base, _exponent, _modulus));
                break;
            case 2:
                var digest = MD5.HashData(Encoding.ASCII.GetBytes(_shared + SharedSecrets.Current.KeyExchangeSalt));
                _key = Encoding.ASCII.GetBytes(Convert.ToHexString(digest));
                SendStep(step, value);
                break;
        }
    }

    private void SendStep(byte step, BigInteger value) => Send(Encryption, 0, [step, .. BitConverter.GetBytes((long)value)]);

    private void Send(byte kind, byte code, byte[] body)
    {
        var length = body.Length + 4;
        byte[] frame =
        [
            .. BitConverter.GetBytes(length), (byte)(kind | length % 31 << 3), code, .. BitConverter.GetBytes(++_counter), .. body,
        ];
        send(_key == null ? frame : NewCipher().EncryptCbc(frame, SharedSecrets.Current.CipherVector));
    }

    private Aes NewCipher()
    {
        var aes = Aes.Create();
        aes.Key = _key!;
        return aes;
    }
}
