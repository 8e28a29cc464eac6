/*
 * Lends out pooled text widgets, attaches them to a target and starts their animation. The pool
 * lives from enabling to disabling, so texts can be requested only in between.
 */
using Grimtread.Client.UI.Widgets;
using Vek.Engine.Objects;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Shows floating texts from a small preloaded pool.</summary>
public sealed class PopupTextAnimator : Component
{
    private const int PoolSize = 5;

    private SceneObjectPool<PopupTextWidget> _pool = null!;

    public void PopupText(Transform victimObject, string text, PopupTextWidget.VisualizationType visualizationType)
    {
        var popup = TakePopupText();
        popup.SetTrackSceneObject(victimObject);
        popup.Animate(text, visualizationType, PopupTextWidget.AnimationType.Regular);
    }

    public PopupTextWidget TakePopupText()
    {
        var popup = _pool.Acquire();
        // A pooled widget may carry state from its last use, so it is reset before anyone gets it.
        popup.Reset();
        return popup;
    }

    protected override void OnEnabled()
    {
        // Each enabling builds a new pool, as OnDisabled has cleaned up the previous one.
        _pool = new SceneObjectPool<PopupTextWidget>(nameof(PopupTextWidget), Transform, PoolSize);
        _pool.Preload(PoolSize);
    }

    protected override void OnDisabled() => _pool.Cleanup();
}
