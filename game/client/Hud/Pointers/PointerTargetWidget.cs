/*
 * Holds one pooled edge pointer for each SpawnPointer call until DisablePointer returns it. A best
 * score event then decides which pointers show, by comparing character ids. The pool is created in
 * OnCreated, so pointers can be spawned only after that.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Vek.Core.Events;
using Vek.Toolkit.Pools;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Pointers;

/// <summary>Keeps an edge pointer per registered vehicle and shows the one whose vehicle leads the score.</summary>
[Window(WindowItemType.Widget)]
public sealed class PointerTargetWidget : Window
{
    private const int PoolElementsCount = 3;

    private readonly List<PointerVehicleWidget> _pointers = [];
    private readonly EventObserver<BestScoreCharacterEvent> _bestScoreObserver = new();
    private SceneObjectPool<PointerVehicleWidget> _pool = null!;

    public override void OnShow(IWindowArgs? args)
    {
    }

    public void SpawnPointer(StandardCharacterBehaviour behaviour)
    {
        var pointer = _pool.Acquire();
        pointer.Setup(behaviour);
        _pointers.Add(pointer);
    }

    public void DisablePointer(StandardCharacterBehaviour behaviour)
    {
        // FindAll returns a separate list, which makes it legal to remove from _pointers inside
        // the loop. It also catches a vehicle that was registered more than once.
        foreach (var pointer in _pointers.FindAll(pointer => pointer.Behaviour == behaviour))
        {
            _pointers.Remove(pointer);
            _pool.Release(pointer);
        }
    }

    protected override void OnCreated()
    {
        _pool = new SceneObjectPool<PointerVehicleWidget>(nameof(PointerVehicleWidget), Transform, PoolElementsCount);
        _pool.Preload(PoolElementsCount);
    }

    protected override void OnEnabled() => _bestScoreObserver.Subscribe(OnBestScore);

    protected override void OnDisabled() => _bestScoreObserver.Unsubscribe();

    private void OnBestScore(BestScoreCharacterEvent e)
    {
        // Every pointer is set, not just the new leader's, so the previous leader's is hidden in
        // the same pass. If the leader has no pointer, all are hidden.
        foreach (var pointer in _pointers)
            pointer.SetVisible(pointer.Behaviour?.Character.CharacterId == e.CharacterId);
    }
}
