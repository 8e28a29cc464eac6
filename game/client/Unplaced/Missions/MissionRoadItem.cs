using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Boxes;
using Grimtread.Model.Rewards;
using Grimtread.Model.Unplaced;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>One reward of the mission-token road, at the end of its segment of the bar.</summary>
public sealed class MissionRoadItem : Component, IRewardRoadItem
{
    private Range<int> _rewardRange;
    private RoadItemAnimation? _curAnimation;

    public required Slider SliderFill { get; init; }

    public required Text LabelCost { get; init; }

    /// <summary>The glow that is shown while the reward is ready to collect.</summary>
    public required Image Glow { get; init; }

    public required SceneObject CollectToggle { get; init; }

    public required RoadItemAnimationBox AnimationBox { get; init; }

    public required RoadItemAnimationCurrency AnimationCurrency { get; init; }

    public bool IsCollected => CollectToggle.IsActive;

    public static MissionRoadItem Create(Transform parent)
    {
        var root = UIFactory.Box(parent, "reward");
        root.Size = new Vector2(200f, 200f);
        var fill = UIFactory.Bar(root).Across(Alignment.Bottom, 34f, 30f);
        var glow = UIKit.Decor(root, "halo").At(Alignment.TopRight, 60f, 30f, 190f, 170f).Hidden();
        var box = BoxSliderWidgetAnimation.Create(root).At(Alignment.TopRight, 16f, -10f, 100f, 92f);
        var currency = UIKit.Icon(root, "coins").At(Alignment.TopRight, 16f, -10f, 100f, 92f);
        var disc = UIKit.Decor(root, "disc-dark").At(Alignment.BottomRight, 0f, 16f, 66f, 66f);
        return root.Object.Add(new MissionRoadItem
        {
            SliderFill = fill,
            Glow = glow,
            LabelCost = UIKit.Title(disc.Transform, "", Theme.Small).Filling(6f),
            CollectToggle = UIKit.Icon(root, "check").Tinted(Theme.Gain).At(Alignment.TopRight, 30f, -60f, 48f, 48f).Hidden().Object,
            AnimationBox = box.Object.Add(new RoadItemAnimationBox { BoxAnimator = box }),
            AnimationCurrency = currency.Object.Add(new RoadItemAnimationCurrency()),
        });
    }

    public void Configurate(MissionRoadConfig.MissionRoadReward curRoadReward, int prevTokensCount)
    {
        var isCurrency = curRoadReward.RewardItem is GameRewardItem.BoxItem;
        _rewardRange = new Range<int>(prevTokensCount, curRoadReward.PremiumTokenCost);
        _curAnimation = isCurrency ? AnimationCurrency : AnimationBox;
        _curAnimation.Configurate(this);
        _curAnimation.Get<Image>()!.Sprite = RewardLook.Of(curRoadReward.RewardItem).Icon;
        AnimationCurrency.Object.SetActive(isCurrency);
        AnimationBox.Object.SetActive(!isCurrency);
        Glow.Color = (isCurrency ? Theme.Legendary : Theme.Epic).WithAlpha(0.7f);
        LabelCost.Value = curRoadReward.PremiumTokenCost.ToString();
        SetActiveState(false);
    }

    public void SetActiveState(bool isReadyToCollect) => Glow.Object.SetActive(isReadyToCollect);

    /// <summary>Fills the item's segment of the bar according to the token count.</summary>
    public void ShowTokens(float tokens)
    {
        SliderFill.Value = (tokens - _rewardRange.Min) / Math.Max(1, _rewardRange.Max - _rewardRange.Min);
        SetActiveState(SliderFill.Value >= 1f && !IsCollected);
        _curAnimation?.UpdateValue(SliderFill.Value);
    }
}
