/*
 * Builds the premium and regular token bars and feeds them from the local profile. Setup runs once
 * on creation; the token amounts are read each time the group is enabled.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The group of the two token bars that lead to reward boxes.</summary>
public sealed class BoxesGroupWidget : Component
{
    public required BoxSliderWidgetPremium Premium { get; init; }

    public required BoxSliderWidgetRegular Regular { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("token bars").At(Alignment.Center, 0f, 0f, 440f, 264f);
        return root.Object.Add(new BoxesGroupWidget
        {
            Regular = BoxSliderWidget.Create<BoxSliderWidgetRegular>(root).Across(Alignment.Bottom, 0f, 120f),
            Premium = BoxSliderWidget.Create<BoxSliderWidgetPremium>(root).Across(Alignment.Top, 0f, 120f),
        }).Object;
    }

    /// <summary>
    /// The bars are assigned by the object initializer in Build, which runs before the component is
    /// added, so both exist by now.
    /// </summary>
    protected override void OnCreated()
    {
        Premium.Setup();
        Regular.Setup();
    }

    protected override void OnEnabled()
    {
        // The premium bar shows the primary token, the regular bar the secondary one.
        Premium.UpdateValue(LocalProfile.Instance.Currency.PrimaryToken.Value);
        Regular.UpdateValue(LocalProfile.Instance.Currency.SecondaryToken.Value);
    }
}
