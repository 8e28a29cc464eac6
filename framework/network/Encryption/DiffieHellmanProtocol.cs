using System.Numerics;
using System.Security.Cryptography;
using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Core.Texts;

namespace Vek.Network.Encryption;

/// <summary>
/// One end's numbers in the session key exchange. The client chooses the base, the server the modulus; each end
/// keeps an exponent to itself. The numbers are small and nobody is authenticated, so an onlooker with a
/// computer can find the key: the exchange scrambles the traffic, it does not secure it.
/// </summary>
public sealed class DiffieHellmanProtocol
{
    // Upper bounds are excluded.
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

    /// <summary>Everything that the session key needs is known.</summary>
    public bool IsValid => _foreignSecretPart != null && _selfExponent != null && _modulus != null;

    public void Reset()
    {
        _base = null;
        _modulus = null;
        _selfExponent = null;
        _foreignSecretPart = null;
    }

    /// <summary>Starts the exchange afresh and returns this end's public number.</summary>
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

    /// <summary>Takes the other end's public number. A modulus below 1 counts as none: nothing can be reduced by it.</summary>
    public void SetForeignPublicPart(long value)
    {
        if (Side == EndpointSide.Server)
            _base = value;
        else
            _modulus = value > 0 ? value : null;
    }

    /// <summary>Draws this end's exponent and returns the secret part made with it, or 0 while a public number is missing.</summary>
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

    /// <summary>The number that both ends arrive at, or 0 while the exchange is not complete.</summary>
    public long GetSecretKey()
    {
        if (_foreignSecretPart is { } secretPart && _selfExponent is { } exponent && _modulus is { } modulus)
            return (long)BigInteger.ModPow(secretPart, exponent, modulus);

        Log.Error("DiffieHellmanProtocol: Can not return key, protocol not valid " + Side);
        return 0;
    }

    /// <summary>The session key: 32 hexadecimal digits that both ends derive from the shared number and the shared salt.</summary>
    public string GetAESKey() => Tools.MD5(GetSecretKey() + SharedSecrets.Current.KeyExchangeSalt);
}
