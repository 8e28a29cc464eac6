/*
 * Draws one stretch of the bar and decides whether the player's marker belongs on it. Init sets
 * the trophy range and hides the reward parts, and SetReward shows them again, so Init has to run
 * first. A segment that never gets a reward, such as the last stretch of a league, keeps only its
 * bar and its end count. UpdateProgress can be repeated whenever trophies or claims change.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.UI;
using Grimtread.Model.Leagues;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>A segment of the league bar between two trophy counts, with the reward at its end.</summary>
public sealed class LeaguesWindowLeagueProgress : Component
{
    public const float Height = 580f;

    private int _trophiesFrom;
    private int _trophiesTo;
    private LeagueRewardConfig? _rewardConfig;

    public required Slider Fill { get; init; }

    public required Text TrophiesNeeded { get; init; }

    public required Image DotIcon { get; init; }

    public required SceneObject StartPoint { get; init; }

    public required LeagueWindowProgressReward Reward { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("segment").At(Alignment.Center, 0f, 0f, 340f, Height);
        return root.Object.Add(new LeaguesWindowLeagueProgress
        {
            Fill = UIFactory.Bar(root).Across(Alignment.Bottom, 130f, 30f),
            StartPoint = UIKit.Icon(root, "flag").At(Alignment.BottomLeft, 20f, 170f, 48f, 48f).Object,
            DotIcon = UIKit.Decor(root, "disc-dark").At(Alignment.BottomRight, 0f, 121f, 48f, 48f),
            TrophiesNeeded = UIKit.Title(root, "").At(Alignment.BottomRight, 56f, 174f, 160f, 40f),
            Reward = LeagueWindowProgressReward.Create(root).At(Alignment.TopRight, -20f, -20f, 260f, 320f),
        }).Object;
    }

    public void Init(int trophiesFrom, int trophiesTo)
    {
        (_trophiesFrom, _trophiesTo) = (trophiesFrom, trophiesTo);
        TrophiesNeeded.Value = trophiesTo.ToString();
        Fill.Value = 0f;
        DotIcon.Object.SetActive(false);
        Reward.Object.SetActive(false);
        // Only the segment that begins at 0 trophies shows the flag.
        StartPoint.SetActive(trophiesFrom == 0);
    }

    public void SetReward(LeagueRewardConfig rewardConfig)
    {
        _rewardConfig = rewardConfig;
        DotIcon.Object.SetActive(true);
        DotIcon.Sprite = rewardConfig.GetState(LobbyData.User.TotalTrophies.Value).GetDot();
        Reward.Object.SetActive(true);
        Reward.SetReward(rewardConfig);
    }

    /// <summary>Fills the segment, and adopts the trophies marker when the player's count lies inside it.</summary>
    public void UpdateProgress(LeaguesWindowUserTrophies userTrophies)
    {
        // Applying the same reward again refreshes its dot and card, whose state may have changed
        // since the last update.
        if (_rewardConfig != null)
            SetReward(_rewardConfig);

        // For 150 trophies in a segment from 100 to 300, the factor is computed from 50 and 200.
        var trophies = LobbyData.User.TotalTrophies.Value;
        Fill.Value = TrophyRoadMath.GetFactor(trophies - _trophiesFrom, _trophiesTo - _trophiesFrom);
        // Both ends count as inside, so at exactly 100 trophies the segments 0 to 100 and 100 to
        // 300 both match, and the one updated later keeps the marker. With a bar 340 wide, a fill
        // of 0.25 gives x = -85 and a fill of 0.5 gives 0.
        if (trophies >= _trophiesFrom && trophies <= _trophiesTo)
            userTrophies.SetParentAt(Fill.Transform, new Vector3(Fill.Rect.Width * (Fill.Value - 0.5f), Fill.Rect.Height * -0.5f, 0f));
    }

    public LeagueWindowProgressReward? GetRewardPoint() => _rewardConfig != null && Reward.IsAvailable ? Reward : null;
}
