/*
 * Shows how far the player is between two trophy-road levels, as a bar with a count and the number
 * of the next level. ReDraw sets the resting state and has to run first, since it stores the
 * maximum from which the count is computed. AnimateFill then moves the bar, and AnimateReach
 * celebrates a new level. The count is read back from the bar's value, so the two agree during the
 * animation as well.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.TrophyRoad;

/// <summary>The progress inside the current trophy-road level.</summary>
public sealed class LobbyTrophyWindowMiniProgress : Component
{
    // Without it, float error rounds about one position in sixteen up to the next whole trophy.
    private const float RoundingTolerance = 0.001f;

    /// <summary>
    /// The trophies that fill the bar. AnimateFill does not change it, so a fill for another level
    /// needs a ReDraw first.
    /// </summary>
    private int _max;

    public required Slider Progress { get; init; }

    public required Text LabelCount { get; init; }

    public required Text LabelLevelEnd { get; init; }

    public required SceneObject ParticleFill { get; init; }

    public required ParticleSystem EffectNewLevel { get; init; }

    public static LobbyTrophyWindowMiniProgress Create(Transform parent)
    {
        var panel = UIFactory.Panel(parent, "level progress").Rect;
        UIKit.Icon(panel, "trophy").At(Alignment.Left, 26f, 0f, 64f, 64f);
        var (bar, count) = UIKit.LabelledBar(panel);
        bar.At(Alignment.Center, 0f, -18f, 550f, 42f);
        UIKit.Label(panel, "[ui_lobby_trophy_road_next]").At(Alignment.Center, 0f, 26f, 550f, 34f);
        var disc = UIKit.Decor(panel, "disc-dark").At(Alignment.Right, -22f, 0f, 76f, 76f).Rect;
        return panel.Object.Add(new LobbyTrophyWindowMiniProgress
        {
            Progress = bar,
            LabelCount = count,
            LabelLevelEnd = UIKit.Title(disc, "").Filling(8f),
            ParticleFill = UIParticles.Sparkles(bar.Bar!, 24f, 48f, rate: 40f).At(Alignment.Right, 0f, 0f, 0f, 0f).Object,
            EffectNewLevel = UIParticles.Burst(disc, 120f),
        });
    }

    public void ReDraw(int min, int max, int level)
    {
        _max = max;
        ParticleFill.SetActive(false);
        ShowNextLevel(level);
        Progress.Value = TrophyRoadMath.GetFactor(min, max);
        ShowCount();
    }

    /// <summary>
    /// The factor is the bar's final share from 0 to 1, not a step to add. The count is rewritten
    /// on every update of the tween.
    /// </summary>
    public async Task AnimateFill(float factor, float time, EaseFunction ease)
    {
        ParticleFill.SetActive(true);
        await Step.Until(Progress.TweenValue(factor, time).Ease(ease).OnUpdate(ShowCount), ObjectLifetime.Of(this));
        ParticleFill.SetActive(false);
    }

    /// <summary>
    /// Changes the level number but neither the bar nor the count; those wait for the next ReDraw.
    /// </summary>
    public Task AnimateReach(int level)
    {
        EffectNewLevel.Play();
        ShowNextLevel(level);
        return Step.Until(Transform.TweenPunchScale(Vector3.One * 0.1f, 0.3f), ObjectLifetime.Of(this));
    }

    // Behind the last level there is no next one.
    private void ShowNextLevel(int level) => LabelLevelEnd.Value = Math.Min(level + 1, LobbyData.Play.TrophyRoad.Count).ToString();

    /// <summary>
    /// A started trophy counts as whole: at half of 25 the value is 12.5 and the label shows 13. An
    /// empty bar gives -0.001, which rounds up to 0.
    /// </summary>
    private void ShowCount() => LabelCount.Value = $"{(int)MathF.Ceiling(Progress.Value * _max - RoundingTolerance)} / {_max}";
}
