using Vek.Engine.Cameras;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Pointers;

/// <summary>The wave mode's edge pointer toward the nearest enemy, while that enemy is off the screen.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class PointerEnemyWidget : PointerBaseWidget
{
    protected override void OnLateUpdate()
    {
        if (BattleVehicles.FindNearestEnemy() is { } enemy && Camera.Main is { } camera)
            PointAt(enemy.Transform.Position, camera);
        else
            Container.Object.SetActive(false);
    }
}
