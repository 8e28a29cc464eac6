using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Pointers;

// SHELL(hud)
public sealed class VehicleAbilityIndicator : Component
{
    public MeshRenderer MeshRenderer = null!;

    public void Configurate(Component vehicleBehaviour)
    {
    }

    public void OnDie()
    {
    }
}
