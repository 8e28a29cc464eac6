using Grimtread.Client.Battle.Characters;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Pointers;

/// <summary>The edge pointer toward one vehicle.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class PointerVehicleWidget : PointerBaseWidget
{
    private bool _isVisible;

    public StandardCharacterBehaviour? Behaviour { get; private set; }

    public void Setup(StandardCharacterBehaviour behaviour)
    {
        Behaviour = behaviour;
        SetPointerColor(behaviour.Character.TeamIndex);
        SetVisible(false);
    }

    public void SetVisible(bool isVisible)
    {
        _isVisible = isVisible;
        Container.Object.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        if (_isVisible && Behaviour is { IsOn: true, IsValid: true } && Camera.Main is { } camera)
            PointAt(Behaviour.Transform.Position, camera);
        else
            Container.Object.SetActive(false);
    }
}
