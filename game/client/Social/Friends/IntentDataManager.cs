using Grimtread.Model;
using Vek.Cloud.Client.Players;
using Vek.Core.Identifiers;
using Vek.Core.Registry;
using Vek.Engine.Device;

namespace Grimtread.Client.Social.Friends;

/// <summary>Makes the hero's invitation link, and reads the one with which the game was started.</summary>
public sealed class IntentDataManager : StaticSingleton<IntentDataManager>
{
    private const string InviteMarker = "invite=";

    private readonly HashSet<string> _processedInviteHashed = [];

    /// <summary>The link that the program was started with, or null.</summary>
    public string? IntentData { get; set; }

    /// <summary>The invite code of the launch link; empty when there is no valid one, or when it has been acted on.</summary>
    public string GetFriendInvitingHash() =>
        IntentData?.Split(InviteMarker) is [_, var code] && IdentificatorHash.IsValid(code) && !_processedInviteHashed.Contains(code)
            ? code
            : "";

    public void SetHashProcessed(string code) => _processedInviteHashed.Add(code);

    public string GetFriendInvitingLink() => OutsideServices.Current.InviteLinkBase + IdentificatorHash.Encode(Hero.Instance.UserId);

    /// <summary>Copies the hero's invitation link to the clipboard.</summary>
    public void InvokeShareFriendInvite() => Clipboard.Text = GetFriendInvitingLink();
}
