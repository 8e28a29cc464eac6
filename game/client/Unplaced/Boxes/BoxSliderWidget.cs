/*
 * Shows a token balance as a bar, with a badge and a box animation for the number of boxes it
 * buys. Create builds the parts for a concrete subclass but sets no value, so Setup has to follow.
 * Subclasses supply the box type, the price and the source of the balance, and UpdateValue spreads
 * a balance over the parts.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Widgets;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model.Rewards;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>A bar that shows the tokens collected toward a reward box, and how many boxes they already buy.</summary>
public abstract class BoxSliderWidget : Component
{
    public SliderWidget SliderWidget { get; init; } = null!;

    public NotificationWidget NotificationWidget { get; init; } = null!;

    public LobbyBoxPopup LobbyBoxPopup { get; init; } = null!;

    public BoxSliderWidgetAnimation Animator { get; init; } = null!;

    public abstract BoxType BoxType { get; }

    /// <summary>The tokens that one box costs; 0 when tokens buy none.</summary>
    public abstract int MaxValue { get; }

    /// <summary>
    /// The new() constraint and the init properties let one method build either subclass with the
    /// same layout.
    /// </summary>
    public static T Create<T>(Transform parent) where T : BoxSliderWidget, new()
    {
        var panel = UIFactory.Panel(parent, "token bar").Rect;
        var box = BoxSliderWidgetAnimation.Create(panel).At(Alignment.Right, -16f, 0f, 96f, 88f);
        return panel.Object.Add(new T
        {
            SliderWidget = SliderWidget.Create(panel, "token").At(Alignment.Left, 44f, 0f, 260f, 42f),
            Animator = box,
            NotificationWidget = NotificationWidget.Create(panel),
            LobbyBoxPopup = LobbyBoxPopup.Create(panel).At(Alignment.Bottom, 0f, -104f, 440f, 96f),
        });
    }

    public abstract void Setup();

    public virtual void UpdateValue(int value)
    {
        // Whole boxes only: 250 tokens at a price of 100 give 2. The check avoids a division by
        // zero for a bar without a price.
        var boxes = MaxValue > 0 ? value / MaxValue : 0;
        // The bar gets the full balance and not the remainder, with restOnly set.
        SliderWidget.SetValue(value, MaxValue, restOnly: true);
        SetNotification(boxes);
        Animator.SetBoxCount(boxes);
    }

    public void SetNotification(int count) => NotificationWidget.SetValue(count);
}

/// <summary>
/// Reads the primary token. Its price of 0 makes UpdateValue report 0 boxes whatever the balance.
/// </summary>
public sealed class BoxSliderWidgetPremium : BoxSliderWidget
{
    public override BoxType BoxType => BoxType.Premium;

    public override int MaxValue => 0;

    public override void Setup() => UpdateValue(LocalProfile.Instance.Currency.PrimaryToken.Value);
}

/// <summary>A token bar without animation: it is drawn once, when it is set up.</summary>
public sealed class BoxSliderWidgetRegular : BoxSliderWidget
{
    public override BoxType BoxType => BoxType.Regular;

    public override int MaxValue => 100;

    /// <summary>
    /// Goes straight to the bar, because UpdateValue is empty here; the badge and the box animation
    /// are not touched.
    /// </summary>
    public override void Setup() => SliderWidget.SetValue(LocalProfile.Instance.Currency.SecondaryToken.Value, MaxValue, restOnly: true);

    /// <summary>
    /// Does nothing, so a later balance change reaches the bar only through another Setup.
    /// </summary>
    public override void UpdateValue(int value)
    {
    }
}
