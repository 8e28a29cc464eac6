/*
 * Runs the skin strip: a click previews a skin, and one that is not owned brings up an offer to
 * buy it. OnSkinButton stores the previewed index in _skin, and UpdateWidget derives the hangar
 * skin, the items and the popup from it and from ownership. The saved choice lives in
 * LobbyData.User, which is what lets a cancel return to it. ProcessBuy sends the purchase, hides
 * the vehicle window, and shows the new skin in a presentation that leads back to that window.
 */
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>The vehicle window's skin strip: it previews any skin, keeps an owned one as the choice, and sells the others.</summary>
public sealed class LobbyVehicleWindowSkins : InventoryWidget
{
    private const float PopupSeconds = 0.2f;
    /// <summary>
    /// An item 128 wide plus a gap of 16.
    /// </summary>
    private const float ItemPitch = 144f;

    private VehicleConfig.Identifier _vehicle;
    /// <summary>
    /// The previewed skin, which may not be owned and so can differ from the saved one.
    /// </summary>
    private byte _skin;

    /// <summary>The strip's items, by skin index.</summary>
    public required IReadOnlyList<LobbyVehicleWindowSkinItem> Items { get; init; }

    public required Transform Popup { get; init; }

    public required Text LabelDescription { get; init; }

    public required Button ButtonBuy { get; init; }

    public required Button ButtonCancel { get; init; }

    /// <summary>The button that covers the window behind the popup: a click cancels, except during a purchase.</summary>
    public required Button ButtonBlocker { get; init; }

    /// <summary>
    /// The state the popup is heading for: it changes at once, while the scaling still runs.
    /// </summary>
    public bool IsPopupOpened { get; private set; }

    /// <summary>
    /// Holds off skin clicks, the popup and, through LobbyVehicleWindow, the back key.
    /// </summary>
    public bool IsBuying { get; private set; }

    public static LobbyVehicleWindowSkins Create(Transform parent)
    {
        var root = UIKit.Group(parent, "skins");
        var blocker = UIKit.Backdrop(root, Color.Clear);
        var count = Skins.All.Count;
        // Leaves a margin of 20 on both sides. With 4 skins the width is 4 * 144 + 24 = 600, and
        // the last item ends at 20 + 3 * 144 + 128 = 580.
        var width = count * ItemPitch + 24f;
        var strip = UIFactory.Panel(root, "strip").At(Alignment.BottomLeft, 40f, 44f, width, 204f).Rect;
        UIKit.Title(strip, "[ui_lobby_skins]", Theme.Small).Tinted(Theme.TextQuiet).Aligned(Alignment.Left)
            .Across(Alignment.Top, -12f, 36f, 24f);
        var popup = UIFactory.Panel(root, "popup").At(Alignment.BottomLeft, 40f, 268f, width, 190f).Rect;
        return root.Object.Add(new LobbyVehicleWindowSkins
        {
            Items =
            [
                .. Enumerable.Range(0, count)
                    .Select(i => LobbyVehicleWindowSkinItem.Create(strip).At(Alignment.BottomLeft, 20f + i * ItemPitch, 20f, 128f, 128f)),
            ],
            Popup = popup,
            LabelDescription = UIKit.Label(popup, "", Theme.Medium).Tinted(Theme.TextStrong).Across(Alignment.Top, -20f, 48f, 24f),
            ButtonCancel = UIKit.QuietButton<Button>(popup, "[ui_cancel]").At(Alignment.BottomLeft, 24f, 22f, width / 2f - 32f, 84f),
            ButtonBuy = UIKit.MainButton<Button>(popup, "[ui_buy]", Theme.Medium)
                .At(Alignment.BottomRight, -24f, 22f, width / 2f - 32f, 84f),
            ButtonBlocker = blocker,
        });
    }

    public void OnShow(VehicleConfig.Identifier identifier)
    {
        (_vehicle, _skin) = (identifier, LobbyData.User.SelectedVehicleSkinIndex(identifier));
        // Closes the popup without animation first, so that UpdateWidget starts from a known
        // state.
        Reset();
        UpdateWidget();
    }

    public void Reset()
    {
        (IsPopupOpened, IsBuying) = (false, false);
        // A tween still running would overwrite the scale set on the next line.
        Tween.Kill(Popup);
        Popup.LocalScale = Vector3.Zero;
        ButtonBlocker.Object.SetActive(false);
    }

    public override void UpdateWidget()
    {
        var isOwned = LobbyData.Slots.IsSkinOwned(_vehicle, _skin);
        // An owned skin is saved as soon as it is previewed, with no further confirmation. One
        // that is not owned leaves the saved choice untouched.
        if (isOwned)
            LobbyData.User.SetSelectedVehicleSkinIndex(_vehicle, _skin);
        SelectedVehicleContainer.Instance?.SelectedVehicle.SetSkin(_skin);

        var price = LobbyData.Play.DefaultSkinPrice;
        LabelDescription.Value = Localization.Get("[ui_lobby_upgrade_skin_description]", price);
        for (var i = 0; i < Items.Count; i++)
            Items[i].SetSelected(_vehicle, i == _skin, !LobbyData.Slots.IsSkinOwned(_vehicle, i), price);
        // The offer needs an opened vehicle, so the skins of a locked one can be previewed but not
        // bought.
        SetPopupOpened(!isOwned && !IsBuying && LobbyData.Slots.IsOpened(_vehicle));
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Items.Count; i++)
            Items[i].SetCallback(i, OnSkinButton);
        ButtonBlocker.Clicked += OnButtonCancel;
        ButtonCancel.Clicked += OnButtonCancel;
        ButtonBuy.Clicked += OnButtonBuy;
    }

    private void SetPopupOpened(bool isOpened)
    {
        // The blocker outlasts the popup during a purchase and keeps the window covered.
        ButtonBlocker.Object.SetActive(isOpened || IsBuying);
        // Animates on a change alone, so repeated updates do not restart the tween.
        if (isOpened != IsPopupOpened)
            Popup.TweenScale(isOpened ? 1f : 0f, PopupSeconds).Ease(isOpened ? Ease.OutBack : Ease.InBack);
        IsPopupOpened = isOpened;
    }

    private void OnSkinButton(int index)
    {
        if (IsBuying)
            return;

        Sounds.Click();
        _skin = (byte)index;
        UpdateWidget();
    }

    /// <summary>
    /// Cancelling is a click on the saved skin, which brings back its preview and closes the offer.
    /// OnSkinButton ignores it during a purchase.
    /// </summary>
    private void OnButtonCancel() => OnSkinButton(LobbyData.User.SelectedVehicleSkinIndex(_vehicle));

    private void OnButtonBuy()
    {
        // The button can still be hit while the popup shrinks, and such a click is dropped.
        if (!IsPopupOpened)
            return;

        Sounds.Click();
        new LobbyEvent("lobby_skin_buy_pressed").Launch();
        if (LobbyData.Gold.Value < LobbyData.Play.DefaultSkinPrice)
            LobbyInfoWindow.Show(InfoWindow.Type.NotEnougGold);
        else
            ProcessBuy().Forget();
    }

    private async Task ProcessBuy()
    {
        var cancellation = ObjectLifetime.Of(this);
        // Copied because the fields can change during the awaits, while the request, the saved
        // choice and the presentation must agree on one skin.
        var (vehicle, skin) = (_vehicle, _skin);
        // Set before the popup closes, since SetPopupOpened reads it to keep the blocker up.
        IsBuying = true;
        SetPopupOpened(false);
        if (!await new UnlockVehicleTask(vehicle, skin).SendAsync(cancellation))
        {
            // Goes back to the saved skin and clears IsBuying through Reset. On success the flag
            // stays set until the window is next shown.
            OnShow(vehicle);
            return;
        }

        // Saved before the window is hidden, because its next OnShow reads the choice back.
        LobbyData.User.SetSelectedVehicleSkinIndex(vehicle, skin);
        await Step.Seconds(0.35f, cancellation);
        UIManager.Instance.DirectlyHide<LobbyVehicleWindow>();
        await Step.Seconds(0.2f, cancellation);
        Sounds.Play(Sounds.Clips.UIUnlockSkin);
        SelectedVehicleContainer.Instance?.PlaySkin();
        await Step.Seconds(0.1f, cancellation);
        // Checked after the waits, so that a connection lost in the meantime opens no
        // presentation.
        if (LobbyNavigation.IsDisconnected)
            return;

        UIManager.Instance.Show<VehiclePresentationWindow>(new VehiclePresentationWindowArgs(
            vehicle, skin, () => UIManager.Instance.Show<LobbyVehicleWindow>(new LobbyVehicleWindowArgs(vehicle))));
    }
}
