using Grimtread.Client.Social.Parties;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Cloud.Client.Players;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Lets the player accept or refuse the pending party invitation, and switch further ones off.</summary>
[Window(WindowItemType.Popup)]
public sealed class PartyInvitePopup : Window
{
    public required Button ButtonDeny { get; init; }

    public required Button ButtonJoin { get; init; }

    public required Toggle IgnoreInvitesToggle { get; init; }

    private static PartyManager Party => PartyManager.Instance;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Notice("party invitation", "[ui_party_invite_title]", MessageTemplate.Width, 610f);
        frame.AddMessage("flag", "[ui_party_invite_message]");
        UIKit.Label(frame.Body, "[ui_party_invite_ignore]", 28f).Aligned(Alignment.Left).At(Alignment.BottomLeft, 130f, 170f, 700f, 52f);
        return frame.Attach(new PartyInvitePopup
        {
            IgnoreInvitesToggle = UIFactory.CheckBox(frame.Body).At(Alignment.BottomLeft, 58f, 170f, 52f, 52f),
            ButtonDeny = UIKit.QuietButton<ButtonWidget>(frame.Body, "[ui_party_invite_deny]").InButtonRow(-1),
            ButtonJoin = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_party_invite_join]", 36f).InButtonRow(1),
        });
    }

    public override void OnShow(IWindowArgs? args) => CloseUnlessInvited();

    protected override void OnCreated()
    {
        IgnoreInvitesToggle.IsChecked = Party.IsIgnoreInvites;
        IgnoreInvitesToggle.Changed += OnIgnoreInvites;
        ButtonDeny.Clicked += OnButtonDeny;
        ButtonJoin.Clicked += OnButtonJoin;
    }

    protected override void OnEnabled() => Party.OnAvailabilityChanged += OnAvailabilityChanged;

    protected override void OnDisabled() => Party.OnAvailabilityChanged -= OnAvailabilityChanged;

    private static void Close() => UIManager.Instance.DirectlyHide<PartyInvitePopup>();

    private static void CloseUnlessInvited()
    {
        if (!Party.IsAvailable || Party.IncomingInvite == null)
            Close();
    }

    private static void OnAvailabilityChanged(bool isAvailable) => CloseUnlessInvited();

    private static void OnButtonDeny()
    {
        Close();
        Party.DenyInvite(Party.IncomingInvite);
    }

    private static void OnButtonJoin()
    {
        Close();
        Party.Join(Party.IncomingInvite, Hero.Instance.UserId, null);
    }

    private static void OnIgnoreInvites(bool isIgnoring)
    {
        Party.IsIgnoreInvites = isIgnoring;
        CloseUnlessInvited();
    }
}
