using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>The label of one pick-up. It waits at the edge of the free area while the pick-up is out of sight.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class CollectableHudTutorialItem : Component
{
    private bool _hasAppeared;

    public required CollectableBehavior Tracker { get; init; }

    public required WorldLabel Label { get; init; }

    public static CollectableHudTutorialItem Create(Transform parent, CollectableBehavior view)
    {
        var kind = view.Item.IsHealth ? "health" : view.Item.IsBooster ? "booster" : view.Item.IsPoints ? "point" : null;
        var label = WorldLabel.Create(parent, kind == null ? "" : Localization.ForDevice($"[ui_tutorial_collectables_hint_{kind}]"));
        label.Transform.LocalScale = Vector3.Zero;
        return label.Object.Add(new CollectableHudTutorialItem { Tracker = view, Label = label });
    }

    protected override void OnCreated() => Tracker.OnDestroy += Hide;

    protected override void OnLateUpdate()
    {
        Label.PlaceAt(Tracker.Transform.Position);
        if (_hasAppeared || !Tracker.IsSpawned)
            return;
        _hasAppeared = true;
        Transform.TweenScale(1f, 0.2f).Ease(Ease.InSine);
    }

    protected override void OnDestroyed() => Tracker.OnDestroy -= Hide;

    private void Hide() => Object.SetActive(false);
}
