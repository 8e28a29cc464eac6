/*
 * Lists the party's messages and sends new ones. Redraw rebuilds the whole list from ChatHandler
 * when the window is shown and on each OnChatUpdate. Sending only hands the text to PartyManager,
 * so a sent message appears in the list through that same event. The pool of cards is created in
 * OnCreated and must exist before the first Redraw.
 */
using Grimtread.Client.Social.Parties;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Model.Social;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Pools;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>The party's chat. It closes when the hero leaves the party.</summary>
[Window(WindowItemType.Popup)]
public sealed class ChatWindow : Window
{
    private const int CardCount = 100;
    private const int MaxTextLength = 120;

    private UiObjectsPool<ChatMessageCard> _pool = null!;

    public required ScrollView List { get; init; }

    public required InputField Input { get; init; }

    public required Button SendButton { get; init; }

    private static PartyManager Party => PartyManager.Instance;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("chat", "[ui_party_chat_title]", 1100f, 900f).HidingOnClose();
        var input = UIFactory.InputField(frame.Body, Localization.Get("[ui_party_chat_hint]"))
            .At(Alignment.BottomLeft, 30f, 30f, 780f, 80f);
        input.CharacterLimit = MaxTextLength;
        return frame.Attach(new ChatWindow
        {
            List = UIFactory.List(frame.Body).Filling(20f, 130f, 20f, WindowFrame.HeaderHeight),
            Input = input,
            SendButton = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_party_chat_send]", Theme.Medium)
                .At(Alignment.BottomRight, -30f, 30f, 240f, 80f),
        });
    }

    public override void OnShow(IWindowArgs? args) => Redraw();

    protected override void OnCreated()
    {
        _pool = new UiObjectsPool<ChatMessageCard>(nameof(ChatMessageCard), List.Content!, CardCount);
        SendButton.Clicked += SendChatMessage;
        // Submitting the field and pressing the button share one path, so the check for blank text
        // covers both.
        Input.Submitted += _ => SendChatMessage();
    }

    protected override void OnEnabled()
    {
        // The window listens only while it is enabled. Messages that arrive in between are picked
        // up by the Redraw in OnShow.
        Party.ChatHandler.OnChatUpdate += Redraw;
        Party.OnPartyChanged += OnPartyChanged;
    }

    protected override void OnDisabled()
    {
        Party.ChatHandler.OnChatUpdate -= Redraw;
        Party.OnPartyChanged -= OnPartyChanged;
    }

    private static void OnPartyChanged(Party? previous, Party? party)
    {
        // Only the loss of the party closes the window; a change from one party to another leaves
        // it open.
        if (party == null)
            UIManager.Instance.DirectlyHide<ChatWindow>();
    }

    private void SendChatMessage()
    {
        // Text made only of spaces is not sent, and it stays in the field.
        if (string.IsNullOrWhiteSpace(Input.Value))
            return;

        Party.SendToChat(Input.Value);
        Input.Value = "";
    }

    private void Redraw()
    {
        // The cards of the last drawing go back first, or the old messages would stay in the list
        // beside the new ones.
        _pool.ReleaseAllAcquired();
        foreach (var (index, message) in Party.ChatHandler.ChatMessages.Index())
        {
            var card = _pool.Acquire();
            card.SetMessage(message);
            // The pool may return cards in any order, so each one is moved to the index of its
            // message.
            card.Transform.SiblingIndex = index;
        }

        // The layout is rebuilt before the scroll position is set, because that position depends
        // on the content's new height.
        LayoutQueue.RebuildNow(List.Content!);
        List.VerticalPosition = 0;
    }
}
