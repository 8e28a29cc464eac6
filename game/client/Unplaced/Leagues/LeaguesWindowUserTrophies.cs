/*
 * Shows the player's trophy count in a pill that travels with the bar, and repeats it in two
 * labels fixed to the window. The pill starts hidden, until a segment calls SetParentAt to take it
 * over. UpdateData changes only the texts, while OnUpdate compares the pill's place on the screen
 * with the edges to switch the labels.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Layout;
using Grimtread.Client.Unplaced.Layout;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Marks the player's trophies on the league bar. An arrow at the screen's edge points to it while it is out of view.</summary>
public sealed class LeaguesWindowUserTrophies : Component
{
    private const float Offset = -56f;

    public required TextContainerResizer TrophiesCount { get; init; }

    public required Text ArrowLeft { get; init; }

    public required Text ArrowRight { get; init; }

    /// <summary>
    /// The two arrow labels are children of the window and not of the pill, so they stay in their
    /// corners while the pill scrolls away.
    /// </summary>
    public static LeaguesWindowUserTrophies Create(Transform window)
    {
        var pill = UIKit.Decor(window, "pill").At(Alignment.Center, 0f, 0f, 160f, 68f).Rect.Hidden();
        UIKit.Icon(pill, "trophy").At(Alignment.Left, 18f, 0f, 42f, 42f);
        var count = UIFactory.Title(pill, "");
        count.Rect.Place(Alignment.Left, 70f, 0f, 0f, 40f);
        count.Object.Add(new ContentFitter { FitsWidth = true });
        return pill.Object.Add(new LeaguesWindowUserTrophies
        {
            TrophiesCount = pill.Object.Add(new TextContainerResizer
            {
                Label = count, ContentToResize = pill, WidthSizeData = new(true, 0f, 100f), HeightSizeData = new(false, 0f, 68f),
            }),
            ArrowLeft = UIKit.Title(window, "").Aligned(Alignment.Left).At(Alignment.BottomLeft, 172f, 52f, 200f, 48f).Hidden(),
            ArrowRight = UIKit.Title(window, "").Aligned(Alignment.Right).At(Alignment.BottomRight, -172f, 52f, 200f, 48f).Hidden(),
        });
    }

    public void SetParentAt(Transform parent, Vector3 position)
    {
        Transform.SetParent(parent, keepsWorldPose: false);
        // Offset is negative, so the pill sits 56 units below the given point.
        Transform.LocalPosition = position + Vector3.Up * Offset;
        Object.SetActive(true);
    }

    public void UpdateData() => TrophiesCount.Text = ArrowLeft.Value = ArrowRight.Value = LobbyData.User.TotalTrophies.Value.ToString();

    protected override void OnUpdate()
    {
        // Adding half of the pill's scaled width makes an arrow appear only once the whole pill
        // has left the screen. With a screen centre at 960 and a pill 160 wide at scale 1, the
        // limit is 1040.
        var limit = ScreenMath.ScreenCenterX + ((RectTransform)Transform).Width * Transform.Scale.x / 2f;
        var x = ScreenMath.GetObjectOnScreenX(Transform);
        ArrowLeft.Object.SetActive(x < -limit);
        ArrowRight.Object.SetActive(x > limit);
    }
}
