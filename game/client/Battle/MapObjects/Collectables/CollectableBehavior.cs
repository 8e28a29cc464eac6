/*
 * Shows one pick-up from its flight onto the map until it vanishes. Setup must run first, as it
 * stores the item that the later steps read. Trigger contacts of the hero's vehicle start and stop
 * the collecting animation and tell the rest of the client through events; OnCollected ends the
 * pick-up.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Platform.Vibration;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Collectables;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Collectables;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.MapObjects.Collectables;

/// <summary>The view of a health, booster, points or resource pick-up.</summary>
public sealed class CollectableBehavior : PickupBehaviour, ICollectableBehavior
{
    public const string EnabledParameter = "enabled";
    public const string SpeedParameter = "anim_speed";

    private const float SpinSeconds = 2.4f;
    private const float CollectingScale = 1.1f;

    /// <summary>The transform that spins and pulses all the time.</summary>
    public Transform TransformAnimationIdle = null!;

    /// <summary>The transform that grows while the hero is collecting the item.</summary>
    public Transform TransformAnimationCollect = null!;
    public Animator Animator = null!;
    public SphereCollider SphereCollider = null!;

    private Tween? _collectTween;
    private float _animSpeed;

    // A vehicle has several colliders; it has left when the last one has.
    private int _heroColliderCount;

    /// <summary>Raised when the item is collected and when the view is disabled.</summary>
    public event Action? OnDestroy;

    public CollectableItem Item { get; private set; } = null!;

    public void Setup(CollectableItem item)
    {
        Item = item;
        SphereCollider.Radius = item.Config.Radius;
        // Fits an animation of one second into the pick-up time less 0.1 seconds. A time of 0.6
        // gives speed 2; times of 0.2 or less give 10, the upper limit, which also avoids dividing
        // by zero.
        _animSpeed = 1 / MathF.Max(0.1f, item.Config.PickupTime - 0.1f);
        FlyIn(item.GetStartPosition());
    }

    public void OnCollected()
    {
        OnDestroy?.Invoke();
        SphereCollider.IsEnabled = false; // reports the exit of a hero who is still inside, which ends the HUD's hints
        var isHero = Vanish(Item.CollectorCharacterId);
        new CollectableEvent(Item.CollectorCharacterId).Launch();
        if (isHero)
            VibroSettings.Vibrate();
    }

    protected override void OnEnabled()
    {
        var idle = TransformAnimationIdle;
        idle.TweenTurn(new Vector3(0, 360, 0), SpinSeconds).Ease(Ease.Linear).Loop();
        // One pulse grows to 1.03 in 0.5 seconds and shrinks to 0.98 in 0.7, so it repeats every
        // 1.2 seconds.
        new Sequence(idle).Append(idle.TweenScale(1.03f, 0.5f)).Append(idle.TweenScale(0.98f, 0.7f)).Ease(Ease.InSine).Loop();
    }

    protected override void OnDisabled()
    {
        Tween.Kill(TransformAnimationIdle);
        _collectTween?.Kill();
        // Also runs after OnCollected has raised the event, so a subscriber must cope with a
        // second call.
        OnDestroy?.Invoke();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // Other objects are turned away before the count changes. The first collider raises it to
        // 1 and goes on; a second makes it 2 and returns.
        if (FindHero(other) is not { } hero || ++_heroColliderCount > 1)
            return;

        Animator.SetFloat(SpeedParameter, _animSpeed);
        new CollectingStatusEvent(hero, CollectingStatusEvent.CollectingStatus.Enter, Item).Launch();
        var character = hero.Character;
        // Health is useless at full health, and a booster at a full ability load. The Enter event
        // above is sent even then; only the animation is held back.
        var isUseless = (Item.IsHealth && character.Health >= character.MaxHealth)
            || (Item.IsBooster && character.GetAbilityPowerLoadRatio().IsApproximatelyEqual(1));
        Animator.SetBool(EnabledParameter, !isUseless);
        if (!isUseless)
            ScaleTo(CollectingScale, 0.2f, Ease.OutSine);
    }

    protected override void OnTriggerExit(Collider other)
    {
        // With two colliders inside, the first exit leaves 1 and returns; the second reaches 0 and
        // ends the collecting.
        if (FindHero(other) is not { } hero || --_heroColliderCount > 0)
            return;

        ScaleTo(1, 0.1f, Ease.InSine);
        Animator.SetBool(EnabledParameter, false);
        new CollectingStatusEvent(hero, CollectingStatusEvent.CollectingStatus.Exit, Item).Launch();
    }

    private static VehicleBehaviour? FindHero(Collider collider) =>
        collider.Object.GetCharacterBehaviour() is VehicleBehaviour { IsHeroOwner: true } hero ? hero : null;

    private void ScaleTo(float scale, float seconds, EaseFunction ease)
    {
        // A hero who leaves early would otherwise have the growing and the shrinking tween work on
        // the same scale.
        _collectTween?.Kill();
        _collectTween = TransformAnimationCollect.TweenScale(scale, seconds).Ease(ease);
    }
}
