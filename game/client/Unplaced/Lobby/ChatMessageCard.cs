/*
 * Shows a chat message with its author, text and local time, on a card that a pool hands out again
 * and again. SetMessage overwrites everything that depends on the message, so a reused card keeps
 * nothing of its last one. It also stores the author's id, which a later press uses to open that
 * player's info.
 */
using Grimtread.Client.Social.Parties;
using Grimtread.Client.UI;
using Grimtread.Model.Social;
using System.Globalization;
using Vek.Cloud.Client.Players;
using Vek.Core.Pools;
using Vek.Core.Time;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>One line of the party's chat. What other players wrote is shown literally, never as markup.</summary>
public sealed class ChatMessageCard : Component, IPoolable
{
    private int _userId;

    public required Text UserName { get; init; }

    public required Text MessageText { get; init; }

    public required Text Time { get; init; }

    public required Button CardButton { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("chat message").At(Alignment.Center, 0f, 0f, 1000f, 124f);
        var well = UIFactory.Well(root).Filling();
        return root.Object.Add(new ChatMessageCard
        {
            UserName = UIKit.Label(root, "").Verbatim().Aligned(Alignment.Left).At(Alignment.TopLeft, 24f, -10f, 600f, 34f),
            Time = UIKit.Label(root, "").Aligned(Alignment.Right).At(Alignment.TopRight, -24f, -10f, 140f, 34f),
            MessageText = UIKit.Label(root, "", 28f).Verbatim().Tinted(Theme.TextStrong).Aligned(Alignment.Left).Wrapped()
                .Filling(24f, 8f, 24f, 46f),
            CardButton = well.Object.Add(new Button { PressedScale = 1f }),
        }).Object;
    }

    public void SetMessage(PartyMessage message)
    {
        _userId = message.AuthorUserId;
        var isOwn = _userId == Hero.Instance.UserId;
        // Other authors are looked up by id among the party's current members. The name is empty
        // when there is no party or the author is no longer listed.
        UserName.Value = isOwn ? Hero.Instance.Player.Name : PartyManager.Instance.Party?.Statuses.Find(
            status => status.UserId == _userId)?.Name ?? "";
        UserName.Color = isOwn ? Theme.OwnVehicle : Theme.Ally;
        MessageText.Value = message.UserText;

        // The sender's clock is not to be trusted.
        var sent = Math.Clamp(TimeInfo.GlobalToLocalTimestamp(message.SentTimestamp), 0, TimeInfo.LocalTimestamp);
        // A message stamped an hour ahead shows the current time. The clamped range also keeps
        // FromUnixTimeMilliseconds from throwing on an extreme value.
        Time.Value = DateTimeOffset.FromUnixTimeMilliseconds(sent).ToLocalTime().ToString("HH:mm", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The pool's hooks have nothing to do, because SetMessage resets the card.
    /// </summary>
    public void Enable()
    {
    }

    public void Disable()
    {
    }

    public void Destroy()
    {
    }

    /// <summary>
    /// Subscribed once for the card's lifetime, since doing it for each message would open the info
    /// window several times on one press.
    /// </summary>
    protected override void OnCreated() => CardButton.Clicked += OnCardPressed;

    private void OnCardPressed()
    {
        // A press on the player's own message does nothing.
        if (_userId != Hero.Instance.UserId)
            PlayerInfoWindow.ShowWithUser(_userId);
    }
}
