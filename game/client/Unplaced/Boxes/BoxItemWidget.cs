/*
 * Shows one box item and animates its entrance. Build creates the card, Setup fills it and leaves
 * it hidden, and Activate pops it up with a sound. For a vehicle part outside the summary, Setup
 * also prepares a progress bar, which Activate fills once the card has grown. Setup therefore has
 * to come before Activate.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using System.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The card of one item out of a box, shown alone or as an entry of the summary.</summary>
public sealed class BoxItemWidget : ItemWidget
{
    /// <summary>
    /// Size of a card shown alone; summary entries grow to 1.
    /// </summary>
    private const float SingleScale = 1.5f;
    private const float Height = 348f;
    /// <summary>
    /// Leaves 52 units more for the parts bar; the card fills the root and so grows with it.
    /// </summary>
    private const float HeightWithSlider = 400f;

    /// <summary>
    /// Kept from Setup because Activate needs it later to choose the card's size.
    /// </summary>
    private bool _isFinal;

    /// <summary>The card itself. A summary entry keeps its slot in the row while this is hidden.</summary>
    public required Transform AnimationParent { get; init; }

    public required Image ImageIcon { get; init; }

    public required Text TextTitle { get; init; }

    public required Text TextAmount { get; init; }

    public required Text TextRemaining { get; init; }

    public required SliderWidget SliderTotalAmount { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("box item").At(Alignment.Center, 0f, 0f, 320f, Height);
        var card = UIKit.Decor(root, "panel").Filling().Rect;
        UIKit.Decor(card, "halo").Tinted(Theme.Legendary.WithAlpha(0.4f)).At(Alignment.Top, 0f, -40f, 310f, 250f);
        UIParticles.Sparkles(card, 300f, 360f);
        return root.Object.Add(new BoxItemWidget
        {
            AnimationParent = card,
            TextTitle = UIKit.Title(card, "").Across(Alignment.Top, -20f, 44f, 20f),
            ImageIcon = UIKit.Icon(card, "coins").At(Alignment.Top, 0f, -84f, 230f, 160f),
            TextAmount = UIKit.Title(card, "", 56f).Across(Alignment.Top, -254f, 68f, 20f),
            TextRemaining = UIKit.Title(card, "", Theme.Large).Tinted(Theme.TextQuiet).Across(Alignment.Bottom, -84f, 60f),
            SliderTotalAmount = SliderWidget.Create(card, "blueprint").At(Alignment.Bottom, 10f, 24f, 240f, 38f).Hidden(),
        }).Object;
    }

    /// <param name="remaining">How many items follow this one.</param>
    /// <param name="vehiclePartsAmount">The parts in the whole box, which the profile already holds.</param>
    /// <param name="final">The card is an entry of the summary.</param>
    public void Setup(BoxItem boxItem, int remaining, IReadOnlyDictionary<VehicleConfig.Identifier, int> vehiclePartsAmount, bool final)
    {
        // An unexpected type is logged, and the card is still filled in below.
        if (boxItem.Type is BoxItemType.PremiumToken or > BoxItemType.NewPart)
            Log.Error("ERROR: wrong box item type.");

        _isFinal = final;
        (ImageIcon.Sprite, TextTitle.Value, TextAmount.Value) = RewardLook.Of(boxItem);
        // Hides the card until Activate, so that it does not show at full size before its
        // entrance.
        AnimationParent.Object.SetActive(false);
        // Summary entries stop here and get neither a remaining count nor a parts bar.
        if (final)
            return;

        TextRemaining.Value = Localization.Get("[ui_lobby_box_item_widget_label_remaining]", TextRemaining.FontSize - 20f, remaining);
        // A vehicle missing from the dictionary counts as 0 parts in the box.
        if (boxItem is PartBoxItem { Part: VehiclePart { VehicleConfigId: var vehicle } })
            SetupPart(vehicle, boxItem.Amount, vehiclePartsAmount.GetValueOrDefault(vehicle));
    }

    public override void Activate(bool active)
    {
        base.Activate(active);
        // Deactivating is left to the base class; what follows is the entrance.
        if (!active)
            return;

        AnimationParent.Object.SetActive(true);
        // Starting from zero lets the entrance play in full again on a repeated activation.
        AnimationParent.LocalScale = Vector3.Zero;
        AnimationParent.TweenScale(_isFinal ? 1f : SingleScale, 0.3f).Ease(Ease.OutBack);
        Sounds.Play(Sounds.Clips.TrophyAdd);
        // Build hides the bar and SetupPart shows it, so the bar's own state tells whether there
        // are parts to count up.
        if (SliderTotalAmount.Object.IsActive)
            StartRoutine(FillParts());
    }

    private void SetupPart(VehicleConfig.Identifier vehicle, int amount, int amountInBox)
    {
        // The profile already includes the box, so its parts are taken off again. With 50 in the
        // profile, 30 in the box and an amount of 30, the bar runs from 20 to 50. A missing slot
        // counts as 0, and Max keeps the start from going negative.
        var before = Math.Max(0, (LobbyData.Slots.GetVehicleSlot(vehicle)?.PartsCount ?? 0) - amountInBox);
        // Falls back to 0 when the vehicle has no config or the config gives no amount.
        var needed = Application.Get<VehicleConfigStorage>().GetConfig(vehicle)?.MinPartAmount ?? 0;
        ((RectTransform)Transform).Height = HeightWithSlider;
        // This also marks the card for Activate, which starts the filling where the bar is active.
        SliderTotalAmount.Object.SetActive(true);
        SliderTotalAmount.SetParent(ImageIcon);
        // Only hands over the start, end and goal; FillParts plays the animation later.
        SliderTotalAmount.SetupAnimateSetValue(before, before + amount, needed, restOnly: false, null, null);
    }

    // The particles take their start and goal from the card, so it has to be at its full size first.
    private IEnumerator FillParts()
    {
        // Outlasts the 0.3 second growth in Activate by 0.05 seconds, so a longer tween needs a
        // longer wait here.
        yield return Wait.Seconds(0.35f);
        yield return SliderTotalAmount.AnimateSetValue(destroyOnDisabled: false, lerpScale: false, fromTransparency: true);
    }
}
