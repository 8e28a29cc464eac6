/*
 * Builds the token road panel and keeps its counter and reward items in step with a token count.
 * Configurate hands out the rewards and then shows the count from the local profile. After that,
 * particles that reach their place add to FillAnimation, which received UpdateTokensCount as its
 * callback and so redraws the road with the counts it passes. Configurate has to run first,
 * because the counter's total comes from the stored config.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Effects;
using Grimtread.Model.Unplaced;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>The row of rewards that mission tokens unlock. Its bar fills as claimed tokens arrive.</summary>
public sealed class MissionsRoad : Component
{
    private const int ItemCount = 5;

    /// <summary>
    /// Null until Configurate runs; the counter shows a total of 0 until then.
    /// </summary>
    private MissionRoadConfig? _curRoadConfig;
    /// <summary>
    /// The count shown last, which may hold a fraction. The next fill animation starts from it.
    /// </summary>
    private float _curTokensCount;

    public required IReadOnlyList<MissionRoadItem> RoadItems { get; init; }

    public required Text TokensCounter { get; init; }

    public required ParticleFlyAnimation ParticleFlyAnimation { get; init; }

    public required MissionFillAnimation FillAnimation { get; init; }

    public static MissionsRoad Create(Transform parent)
    {
        var panel = UIFactory.Panel(parent, "token road").Rect;
        var token = UIKit.Icon(panel, "token").At(Alignment.Left, 74f, 30f, 72f, 72f);
        var row = UIKit.Group(panel, "rewards").Filling(210f, 0f, 90f, 0f);
        row.Object.Add(new HorizontalLayout { ControlsChildWidth = true, ExpandsChildWidth = true, ChildAlignment = Alignment.Left });
        return panel.Object.Add(new MissionsRoad
        {
            RoadItems = [.. Enumerable.Range(0, ItemCount).Select(_ => MissionRoadItem.Create(row))],
            TokensCounter = UIKit.Title(panel, "").At(Alignment.Left, 20f, -44f, 180f, 44f),
            FillAnimation = panel.Object.Add(new MissionFillAnimation()),
            ParticleFlyAnimation = panel.Object.Add(new ParticleFlyAnimation
            {
                AnimationRoot = panel,
                DefaultParams = new ParticlesFlyProcessParams(token.Transform, token.Transform, token.Object),
            }),
        });
    }

    /// <summary>Shows a road of at least two rewards. The last item always takes the last reward.</summary>
    public void Configurate(MissionRoadConfig config)
    {
        _curRoadConfig = config;
        var rewards = config.Rewards;
        for (var i = 0; i < RoadItems.Count; i++)
        {
            // With 5 items and 7 rewards, the items take the rewards at 0, 1, 2, 3 and 6.
            var index = i == RoadItems.Count - 1 ? rewards.Count - 1 : i;
            RoadItems[i].Object.SetActive(index < rewards.Count);
            // The second argument is the cost of the reward just before this one in the config, or
            // 0 for the first. An item that shows reward 6 therefore starts at the cost of reward
            // 5, even if the item to its left shows reward 3.
            if (index < rewards.Count)
                RoadItems[i].Configurate(rewards[index], index == 0 ? 0 : rewards[index - 1].PremiumTokenCost);
        }

        // This comes last because it reads the stored config and passes the count to items that
        // must already have their rewards.
        UpdateTokensCount(LocalProfile.Instance.Currency.PrimaryToken.Value);
    }

    public void UpdateTokensCount(float tokensCount)
    {
        _curTokensCount = tokensCount;
        // The cast drops the fraction, so a count of 12.7 on a road that ends at 50 reads "12/50".
        TokensCounter.Value = $"{(int)tokensCount}/{_curRoadConfig?.Rewards[^1].PremiumTokenCost ?? 0}";
        foreach (var item in RoadItems)
            item.ShowTokens(tokensCount);
    }

    protected override void OnCreated()
    {
        FillAnimation.Configurate(UpdateTokensCount);
        ParticleFlyAnimation.OnParticleOnPlace += OnTokensArrived;
    }

    private void OnTokensArrived(int count)
    {
        // The new tokens are added before the check, so a fresh animation already has them when it
        // starts from the count shown last. A running animation isn't restarted and only gets the
        // extra count.
        FillAnimation.AddDeltaCount(count);
        if (!FillAnimation.IsAnimationActive)
            FillAnimation.StartAnimation(_curTokensCount);
    }
}
