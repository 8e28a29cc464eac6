/*
 * Opens the pointer widget at round start and turns character events into pointers on it. Vehicles
 * that appear before the widget exists wait in a list, which OnStart hands over. The event side
 * depends on IsCharacterPointerNeed: while it returns false, OnCreate doesn't subscribe, the list
 * stays empty and the widget opens without pointers from here.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Pointers;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Input;

/// <summary>Opens the pointer widget and gives it the vehicles to point at.</summary>
public sealed class PointerTargetController : ILifecycleListener
{
    private readonly List<VehicleAllyPointerTarget> _pendingTargets = [];
    private readonly EventObserver<CharacterBehaviourEvent> _characterObserver = new();
    private PointerTargetWidget? _widget;

    /// <summary>Returns whether vehicles get pointers at the screen's edge. No game mode uses them.</summary>
    public bool IsCharacterPointerNeed() => false;

    public void OnCreate()
    {
        if (IsCharacterPointerNeed())
            _characterObserver.Subscribe(OnCharacterBehaviour);
    }

    public void OnStart()
    {
        UIManager.Instance.Show<PointerTargetWidget>();
        _widget = UIManager.Instance.GetWindow<PointerTargetWidget>();
        // Runs after the widget was fetched, because these vehicles raised their events earlier
        // and won't be announced again.
        foreach (var target in _pendingTargets)
            _widget?.SpawnPointer(target.Behaviour);
        _pendingTargets.Clear();
    }

    public void OnDestroy() => _characterObserver.Unsubscribe();

    private void OnCharacterBehaviour(CharacterBehaviourEvent e)
    {
        var view = e.Character;
        // Enabled needs no action here, and the player's own vehicle gets no pointer. Past this
        // guard, Disabled removes a pointer and any other status adds one.
        if (e.Status == CharacterBehaviourEvent.ObjectStatus.Enabled || !view.HasCharacter || view.IsHeroOwner)
            return;

        if (e.Status == CharacterBehaviourEvent.ObjectStatus.Disabled)
        {
            if (view.IsAlly && _widget.Exists())
                _widget.DisablePointer(view);
        }
        else if (view.CharacterType == StandardCharacterBehaviour.Type.Vehicle)
        {
            // Exists also covers the time before OnStart, when the field is still null and the
            // vehicle has to wait in the list.
            if (_widget.Exists())
                _widget.SpawnPointer(view);
            else
                _pendingTargets.Add(new VehicleAllyPointerTarget(view));
        }
    }
}
