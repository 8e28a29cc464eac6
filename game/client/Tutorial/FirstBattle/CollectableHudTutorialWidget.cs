using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>Labels every pick-up with what it does.</summary>
[Window(WindowItemType.Widget)]
[CallbackOrder(HudOrder.AfterTracking)]
public sealed class CollectableHudTutorialWidget : HudWindow
{
    private readonly Dictionary<ICollectableBehavior, CollectableHudTutorialItem> _items = [];
    private readonly List<WorldLabel> _visible = [];
    private readonly EventObserver<CollectableCreatedEvent> _createObserver = new();
    private readonly EventObserver<CollectableDestroyedEvent> _destroyObserver = new();

    public static SceneObject Build() => UIKit.Layer(nameof(CollectableHudTutorialWidget)).AsWindow(new CollectableHudTutorialWidget());

    public override void OnShow(IWindowArgs? args) => Battle.CollectablesController.Behaviors.ForEach(AddLabel);

    protected override void OnEnabled()
    {
        _createObserver.Subscribe(e => AddLabel(e.Behavior));
        _destroyObserver.Subscribe(e => RemoveLabel(e.Behavior));
    }

    protected override void OnDisabled()
    {
        _createObserver.Unsubscribe();
        _destroyObserver.Unsubscribe();
    }

    protected override void OnLateUpdate()
    {
        _visible.Clear();
        foreach (var item in _items.Values)
        {
            if (item.Object.IsActive)
                _visible.Add(item.Label);
        }

        WorldLabel.Separate(_visible);
    }

    private void AddLabel(ICollectableBehavior behavior)
    {
        RemoveLabel(behavior);
        if (behavior is CollectableBehavior view)
            _items[view] = CollectableHudTutorialItem.Create(Transform, view);
    }

    private void RemoveLabel(ICollectableBehavior behavior)
    {
        if (_items.Remove(behavior, out var item))
            item.Object.Destroy();
    }
}
