using Grimtread.Client.UI;
using Grimtread.Client.UI.Layout;
using Grimtread.Model.Leagues;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>
/// One league's section of the window: its segment of the progress bar, and a header that stays on screen while the section is visible.
/// </summary>
public sealed class LeaguesWindowLeague : Component
{
    public const float Height = 780f;

    private readonly List<LeaguesWindowLeagueProgress> _progress = [];

    public required RectTransform LeagueProgressRoot { get; init; }

    public required LeagueRewardWidget RewardWidget { get; init; }

    public required CanvasGroup RewardWidgetGroup { get; init; }

    private RectTransform Rect => (RectTransform)Transform;

    public static SceneObject Build()
    {
        var root = UIKit.Layer("league").At(Alignment.Center, 0f, 0f, 0f, Height);
        UIKit.Decor(root, "well").Tinted(Color.White.WithAlpha(0.7f)).Filling(8f, 0f, 8f, 0f);
        var segments = UIFactory.Box(root, "segments");
        segments.Place(Alignment.BottomLeft, 0f, 0f, 0f, LeaguesWindowLeagueProgress.Height);
        segments.Object.Add(new HorizontalLayout());
        segments.Object.Add(new ContentFitter { FitsWidth = true });
        var header = LeagueRewardWidget.Create(root).At(Alignment.Top, 0f, -24f, 620f, 150f);
        return root.Object.Add(new LeaguesWindowLeague
        {
            LeagueProgressRoot = segments,
            RewardWidget = header,
            RewardWidgetGroup = header.Object.Add(new CanvasGroup()),
        }).Object;
    }

    /// <summary>Creates one segment for each reward, and a last one up to the end of the league.</summary>
    public void Init(LeagueConfig league, int trophiesFrom, IEnumerable<LeagueRewardConfig> rewards)
    {
        RewardWidget.SetReward(league);
        foreach (var reward in rewards.OrderBy(reward => reward.TrophiesRequired))
        {
            AddSegment(trophiesFrom, reward.TrophiesRequired).SetReward(reward);
            trophiesFrom = reward.TrophiesRequired;
        }

        if (trophiesFrom < league.TrophyRange.Max)
            AddSegment(trophiesFrom, league.TrophyRange.Max);
        UpdateRTSize();
    }

    public void UpdateRTSize()
    {
        LayoutQueue.RebuildNow(LeagueProgressRoot);
        Rect.Width = LeagueProgressRoot.Width;
    }

    public void UpdateLeagueData(LeaguesWindowUserTrophies userTrophies) =>
        _progress.ForEach(segment => segment.UpdateProgress(userTrophies));

    /// <summary>The first reward of the section that can be claimed, or null.</summary>
    public LeagueWindowProgressReward? GetRewardPoint() =>
        _progress.Select(segment => segment.GetRewardPoint()).FirstOrDefault(point => point != null);

    protected override void OnEnabled() => UpdateRTSize();

    // The header follows the centre of the screen up to the section's ends, and fades as the section leaves the screen.
    protected override void OnLateUpdate()
    {
        var header = (RectTransform)RewardWidget.Transform;
        var travel = Math.Max(0f, (Rect.Width - header.Width) / 2f - 24f);
        var centre = -ScreenMath.GetObjectOnScreenX(Transform) / Transform.Scale.x;
        var pinned = Math.Clamp(centre, -travel, travel);
        header.AnchoredPosition = header.AnchoredPosition with { x = pinned };
        RewardWidgetGroup.Alpha = MathOperations.Clamp01(2f - MathF.Abs(centre - pinned) / header.Width);
    }

    private LeaguesWindowLeagueProgress AddSegment(int from, int to)
    {
        var segment = ObjectTemplates.Create<LeaguesWindowLeagueProgress>(LeagueProgressRoot)!;
        segment.Init(from, to);
        _progress.Add(segment);
        return segment;
    }
}
