/*
 * Holds the byte codes that request and response classes pass to their base constructors. A
 * request and its response share one code, which ties them together: CreatePartyRequest and
 * CreatePartyResponse both use 125. The values are constants, which the compiler copies into the
 * code that uses them, so every assembly that refers to one must be rebuilt when it changes.
 */
namespace Grimtread.Server.Contracts;

/// <summary>Operation codes of service-bus requests and their responses.</summary>
public static class ServiceRequestCode
{
    public const byte CreateParty = 125;
    public const byte GetParty = 126;
    public const byte KickParty = 127;
    public const byte InviteParty = 128;
    public const byte JoinParty = 129;
    public const byte OperationParty = 130;
    public const byte PartyMessage = 131;
    public const byte MatchMakingAlone = 220;
    public const byte MatchMakingParty = 221;
    public const byte ServiceAvailability = 222;
    public const byte ProfileLoad = 223;
    public const byte ProfileSave = 224;
    public const byte DocumentTemporarySet = 225;
    public const byte DocumentTemporaryGet = 226;
    public const byte DocumentCumulativeGet = 227;
    public const byte DocumentCumulativeSet = 228;
    public const byte DocumentCumulativeDelete = 229;
    public const byte ProfileSetCredentials = 230;
    public const byte ProfileMergeCredentials = 231;
    public const byte ProfileDetachDevice = 232;
    public const byte ProfileFriendsGet = 233;
    public const byte ProfileFriendsSet = 234;
    public const byte ProfileFriendsDelete = 235;
    public const byte DocumentGiftGet = 236;
    public const byte ProfileFriendsIdentity = 237;
    public const byte GetUserStatus = 238;
    /// <summary>
    /// The highest code here. A byte leaves 240 to 255 above it, and 132 to 219 are also unused in
    /// this class.
    /// </summary>
    public const byte ServerKey = 239;
}
