using Grimtread.Model.Battle.DeathAreas;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Hud.Pointers;

/// <summary>The edge pointer that leads a hero outside the safe circle of battle royal back to it, while none of it is in sight.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class PointerSafeAreaWidget : PointerBaseWidget
{
    private DeathArea? _area;

    protected override void OnLateUpdate()
    {
        _area ??= (DeathArea?)EntityManager.Instance.GetEntity(static entity => entity is DeathArea);
        var position = BattleVehicles.FindHero()?.Position2d ?? Vector2.Zero;
        if (_area != null && position.Length > _area.Radius && Camera.Main is { } camera)
            PointAt((position.Normalized * _area.Radius).ToVector3(), camera);
        else
            Container.Object.SetActive(false);
    }
}
