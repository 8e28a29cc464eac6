/*
 * Defines byte-backed enums for stores and social networks, and a parameter type for each of them
 * and for PlatformType, so that records can declare them as fields.
 */
using Vek.Core.Identifiers;

namespace Vek.Network.TransmitProtocol;

/// <summary>The store in which a purchase was made.</summary>
public enum BillingType : byte
{
    NoBilling = 0,
    TestStore = 1,
    AndroidStore = 2,
    AppleStore = 3,
    SteamStore = 4,
    VkontakteStore = 5,
    FacebookStore = 6,
    OdnoklassnikiStore = 7,
    /// <summary>
    /// Equals the number of entries from 0 to 7 and is not a store itself.
    /// </summary>
    TypesAmount = 8,
    Undefined = 255,
}

public enum SocialNetworkType : byte
{
    Undefined = 0,
    Facebook = 1,
    Vkontakte = 2,
    Odnoklassniki = 3,
    GooglePlay = 4,
    GameCenter = 5,
}

/// <summary>
/// Undefined is passed explicitly because the enum's default, 0, is NoBilling.
/// </summary>
public sealed class BillingTypeParam(bool isOptional) : GenericByteParam<BillingType>(BillingType.Undefined, isOptional)
{
    public BillingTypeParam()
        : this(false)
    {
    }
}

public sealed class PlatformTypeParam(bool isOptional) : GenericByteParam<PlatformType>(PlatformType.Undefined, isOptional)
{
    public PlatformTypeParam()
        : this(false)
    {
    }
}

public sealed class SocialNetworkTypeParam(bool isOptional) : GenericByteParam<SocialNetworkType>(SocialNetworkType.Undefined, isOptional)
{
    public SocialNetworkTypeParam()
        : this(false)
    {
    }
}
