/*
 * Reacts to the fill of a road item's bar segment. The base class remembers the last fill and
 * calls OnGainAnimation when the segment becomes full. The currency version keeps the empty
 * reaction, while the box version also sets the box count and switches on the collecting state for
 * a frame.
 */
using Grimtread.Client.Unplaced.Boxes;
using System.Collections;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Missions;

public interface IRewardRoadItem
{
    bool IsCollected { get; }
}

/// <summary>Detects when the bar segment of a token-road reward becomes full.</summary>
public abstract class RoadItemAnimation : Component
{
    /// <summary>
    /// Null until the first update, so a segment that is already full when first shown doesn't
    /// count as a gain.
    /// </summary>
    private float? _lastFill;

    public IRewardRoadItem? RewardRoadItem { get; private set; }

    public virtual void Configurate(IRewardRoadItem item) => RewardRoadItem = item;

    public virtual void UpdateValue(float fill)
    {
        // A step from 0.6 to 1 fires, but 1 to 1 doesn't. The comparison is exact, so a full
        // segment must be passed as exactly 1.
        if (fill == 1f && _lastFill is not (null or 1f))
            OnGainAnimation();
        _lastFill = fill;
    }

    public virtual void OnGainAnimation()
    {
    }
}

public sealed class RoadItemAnimationCurrency : RoadItemAnimation;

public sealed class RoadItemAnimationBox : RoadItemAnimation
{
    public required BoxSliderWidgetAnimation BoxAnimator { get; init; }

    public override void Configurate(IRewardRoadItem item)
    {
        base.Configurate(item);
        BoxAnimator.SetBoxCount(0);
    }

    public override void UpdateValue(float fill)
    {
        base.UpdateValue(fill);
        // The cast turns a fill of 0.99 into 0 boxes and a fill of 1 into one box. A collected
        // reward shows none.
        BoxAnimator.SetBoxCount(RewardRoadItem?.IsCollected == true ? 0 : (int)fill);
    }

    public override void OnGainAnimation()
    {
        // A gain on an item that is hidden, itself or through a parent, passes without an
        // animation.
        if (Object.IsActiveInHierarchy)
            StartRoutine(CollectForOneFrame());
    }

    private IEnumerator CollectForOneFrame()
    {
        BoxAnimator.SetCollecting(true);
        yield return null;
        BoxAnimator.SetCollecting(false);
    }
}
