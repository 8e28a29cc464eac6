/*
 * Builds the leagues screen and keeps it in step with the player's trophies and claimed rewards.
 * Fill splits the rewards among the leagues by trophy range and creates one section for each
 * league. UpdateWindow then passes the single UserTrophies marker down through the sections, and
 * the segment that holds the player's count takes it as a child. Showing the window and any change
 * of the claimed rewards run the same refresh. Scrolling works on a position from 0 to 1.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Model.Leagues;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Leagues;

public sealed record LeaguesWindowParam(bool IsFocusOnCurPos) : IWindowArgs;

/// <summary>
/// The leagues side by side, with their rewards along one progress bar. The opener supplies them through <see cref="Fill"/>.
/// </summary>
[Window(WindowItemType.Window)]
public sealed class LeaguesWindow : Window
{
    private const float ArrowScrollShare = 0.25f;

    private readonly List<LeaguesWindowLeague> _leagues = [];

    public required ScrollView ScrollRectHorizontal { get; init; }

    public required LeaguesWindowUserTrophies UserTrophies { get; init; }

    public required Button LeftArrowButton { get; init; }

    public required Button RightArrowButton { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("leagues", "[ui_lobby_leagues]").GoingBackOnClose();
        frame.Root.Object.Add(new LeagueWindow3DVehiclesStorage());
        var scroll = UIKit.Row(frame.Root, 0f, new Padding(80f, 200f, 0f, 0f)).Across(Alignment.Center, 0f, LeaguesWindowLeague.Height);
        var left = UIKit.IconButton<ButtonWidget>(frame.Root, "back").At(Alignment.BottomLeft, 40f, 34f, 112f, 84f);
        var right = UIKit.IconButton<ButtonWidget>(frame.Root, "back").At(Alignment.BottomRight, -40f, 34f, 112f, 84f);
        // Both buttons use the "back" icon, so the right one's first child is turned by half a
        // circle to point the other way.
        right.Transform.Children[0].LocalEulerAngles = new Vector3(0f, 0f, 180f);
        return frame.Attach(new LeaguesWindow
        {
            ScrollRectHorizontal = scroll,
            LeftArrowButton = left,
            RightArrowButton = right,
            UserTrophies = LeaguesWindowUserTrophies.Create(frame.Root),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        // The refresh comes first because FocusOnUser reads the position that it gives the marker.
        UpdateWindow();
        if (args is LeaguesWindowParam { IsFocusOnCurPos: true })
            FocusOnUser();
    }

    /// <summary>Adds a section for each league, with the rewards that lie in its trophy range.</summary>
    public void Fill(IEnumerable<LeagueConfig> leagues, IReadOnlyList<LeagueRewardConfig> rewards)
    {
        // Each range starts where the previous one ended, so the leagues must come in ascending
        // order. With maxima of 100 and 300, a reward at 100 goes to the first section and one at
        // 101 to the second. A reward at 0 trophies lands in none.
        var from = 0;
        foreach (var league in leagues)
        {
            var to = league.TrophyRange.Max;
            var section = ObjectTemplates.Create<LeaguesWindowLeague>(ScrollRectHorizontal.Content)!;
            section.Init(league, from, rewards.Where(reward => reward.TrophiesRequired > from && reward.TrophiesRequired <= to));
            _leagues.Add(section);
            from = to;
        }

        UpdateWindow();
    }

    public void UpdateWindow()
    {
        // The layout must be current before the sections update, because the marker's place is
        // computed from the width of a bar.
        LayoutQueue.RebuildNow(ScrollRectHorizontal.Content!);
        UserTrophies.UpdateData();
        _leagues.ForEach(league => league.UpdateLeagueData(UserTrophies));
        // The query is lazy and stops at the first section with a claimable reward, so at most one
        // reward is animated.
        _leagues.Select(league => league.GetRewardPoint()).FirstOrDefault(point => point != null)?.ActiveAnimation();
    }

    protected override void OnCreated()
    {
        LeftArrowButton.Clicked += () => ScrollBy(-ArrowScrollShare);
        RightArrowButton.Clicked += () => ScrollBy(ArrowScrollShare);
    }

    protected override void OnEnabled() => LobbyData.User.ClaimedRewardIds.OnChange += OnClaimedReward;

    protected override void OnDisabled() => LobbyData.User.ClaimedRewardIds.OnChange -= OnClaimedReward;

    private void OnClaimedReward(List<int> claimed, List<int> previous) => UpdateWindow();

    private void FocusOnUser()
    {
        // Turns the marker's place into a share of the content's width: x = 500 in a width of 2000
        // gives 0.25. The minimum of 1 avoids a division by zero while the content is empty.
        var content = ScrollRectHorizontal.Content!;
        ScrollRectHorizontal.HorizontalPosition =
            MathOperations.Clamp01(content.InverseTransformPoint(UserTrophies.Transform.Position).x / Math.Max(1f, content.Width));
    }

    /// <summary>
    /// Starts from the current position, even in the middle of an earlier scroll. From 0.9, a step
    /// of 0.25 to the right ends at 1.
    /// </summary>
    private void ScrollBy(float share) => ValueTween.To(
        ScrollRectHorizontal, static view => view.HorizontalPosition, static (view, position) => view.HorizontalPosition = position,
        MathOperations.Clamp01(ScrollRectHorizontal.HorizontalPosition + share), 0.3f);
}
