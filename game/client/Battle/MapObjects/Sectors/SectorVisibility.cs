using Grimtread.Client.Battle.Events;
using Grimtread.Client.Hud;
using Grimtread.Model;
using Vek.Core.Events;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>Hides its object, which holds the sectors' borders and flags, in battles without control points.</summary>
public sealed class SectorVisibility : Component
{
    private readonly EventObserver<BattleCreatedEvent> _battleObserver = new();

    protected override void OnCreated() => _battleObserver.Subscribe(OnBattleCreated);

    protected override void OnDestroyed() => _battleObserver.Unsubscribe();

    private void OnBattleCreated(BattleCreatedEvent e) =>
        Object.SetActive(e.Battle.GameMode == GameMode.ControlPoints || e.Battle.GameMode.IsSectorMode());
}
