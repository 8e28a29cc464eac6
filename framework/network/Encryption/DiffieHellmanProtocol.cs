using System.Numerics;
using System.Security.Cryptography;
using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Core.Texts;

namespace Vek.Network.Encryption;

/// <summary>
/// One side of the Diffie-Hellman session key exchange. The client picks the base, the server the modulus, and each a private exponent. The
/// numbers are small and neither side is authenticated, so an eavesdropper can recover the key: this obfuscates traffic but doesn't secure
/// it.
/// </summary>
public sealed class DiffieHellmanProtocol
{
    // Exclusive upper bounds.
    private const int MaxBase = 99;
    private const int MaxModulus = 999_999_999;
    private const int MaxExponent = 999;

    private BigInteger? _base;
    private BigInteger? _modulus;
    private BigInteger? _selfExponent;
    private BigInteger? _foreignSecretPart;

    public DiffieHellmanProtocol(EndpointSide side) => Side = side;

    public enum EndpointSide
    {
        Client = 0,
        Server = 1,
    }

    public EndpointSide Side { get; }

    /// <summary>True once all values needed for the session key are known.</summary>
    public bool IsValid => _foreignSecretPart != null && _selfExponent != null && _modulus != null;

    public void Reset()
    {
        _base = null;
        _modulus = null;
        _selfExponent = null;
        _foreignSecretPart = null;
    }

    /// <summary>Restarts the exchange and returns this side's public parameter: the base (client) or the modulus (server).</summary>
    public long GenerateSelfPublicPart()
    {
        Reset();
        if (Side == EndpointSide.Client)
        {
            _base = RandomNumberGenerator.GetInt32(1, MaxBase);
            return (long)_base;
        }

        _modulus = RandomNumberGenerator.GetInt32(1, MaxModulus);
        return (long)_modulus;
    }

    /// <summary>Sets the other side's public parameter. A modulus below 1 is treated as missing.</summary>
    public void SetForeignPublicPart(long value)
    {
        if (Side == EndpointSide.Server)
            _base = value;
        else
            _modulus = value > 0 ? value : null;
    }

    /// <summary>Picks the private exponent and returns base ^ exponent mod modulus, or 0 if a public parameter is missing.</summary>
    public long GenerateSelfSecterPart()
    {
        if (_base == null)
        {
            Log.Error("DiffieHellmanProtocol: 'g' factor is not seted " + Side);
            return 0;
        }

        if (_modulus == null)
        {
            Log.Error("DiffieHellmanProtocol: 'p' factor is not seted " + Side);
            return 0;
        }

        _selfExponent = RandomNumberGenerator.GetInt32(1, MaxExponent);
        return (long)BigInteger.ModPow(_base.Value, _selfExponent.Value, _modulus.Value);
    }

    public void SetForeignSecretPart(long value) => _foreignSecretPart = value;

    /// <summary>Returns the shared secret, or 0 if the exchange is incomplete.</summary>
    public long GetSecretKey()
    {
        if (_foreignSecretPart is { } secretPart && _selfExponent is { } exponent && _modulus is { } modulus)
            return (long)BigInteger.ModPow(secretPart, exponent, modulus);

        Log.Error("DiffieHellmanProtocol: Can not return key, protocol not valid " + Side);
        return 0;
    }

    /// <summary>Returns the session key: 32 hex digits derived from the shared secret and the salt.</summary>
    public string GetAESKey() => Tools.MD5(GetSecretKey() + SharedSecrets.Current.KeyExchangeSalt);
}
