/*
 * Tweens a scroll view's content along one axis. AnimateTo works out an end position and passes it
 * to MoveTo, which starts the tween. ResetAnim ends every run, whether by completion, a press, a
 * new scroll or disabling, and restores the movement mode recorded on creation.
 */
using Grimtread.Client.UI.Layout;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Scrolls a view to a position in one second. Any press interrupts it.</summary>
public sealed class ScrollRectAnimation : Component
{
    private const float Seconds = 1f;

    private ScrollMovement _movementType;

    public enum ScrollType
    {
        Horizontal = 0,
        Vertical = 1,
    }

    public required ScrollView ScrollRect { get; init; }

    public ScrollType Direction { get; init; }

    public RectTransform Content => ScrollRect.Content!;

    private bool IsVertical => Direction == ScrollType.Vertical;

    /// <summary>Scrolls toward the content that is currently at this screen coordinate.</summary>
    public void AnimateTo(float target)
    {
        ResetAnim();
        var distance = (IsVertical ? Content.Position.y : Content.Position.x) - target;
        if (distance == 0f)
            return;

        // With the content at 200, a target of 1500 and a screen centre of 960, the distance is
        // -1300 and the end is -340. The content moves by -540, which brings the target to the
        // centre.
        MoveTo(distance - MathF.Sign(distance) * (IsVertical ? ScreenMath.ScreenCenterY : ScreenMath.ScreenCenterX));
        // Must follow MoveTo, whose own ResetAnim would put the original movement mode back.
        ScrollRect.Movement = ScrollMovement.Clamped;
    }

    /// <summary>Moves the content to this screen coordinate.</summary>
    public void MoveTo(float targetPos)
    {
        // Stops a running tween first, so that two don't pull the content at once.
        ResetAnim();
        var end = IsVertical ? Content.Position with { y = targetPos } : Content.Position with { x = targetPos };
        Content.TweenPosition(end, Seconds).OnComplete(ResetAnim);
    }

    public void ResetAnim()
    {
        Tween.Kill(Content);
        (ScrollRect.Elasticity, ScrollRect.Velocity, ScrollRect.Movement) = (0f, Vector2.Zero, _movementType);
    }

    protected override void OnCreated() => _movementType = ScrollRect.Movement;

    protected override void OnDisabled() => ResetAnim();

    protected override void OnUpdate()
    {
        // Matches only while the first touch is in its Began phase, so a finger already held down
        // doesn't cancel a scroll.
        if (Touches.All is [{ Phase: TouchPhase.Began }, ..])
            ResetAnim();
    }
}
