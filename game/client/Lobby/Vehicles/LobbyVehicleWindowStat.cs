using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>A stat row of the vehicle window, which is enlarged while it previews an increase.</summary>
public sealed class LobbyVehicleWindowStat : VehicleStatRow
{
    public override void ToConfirm()
    {
        base.ToConfirm();
        ScaleTo(1.05f, 1.2f, 0.2f);
    }

    public override Task Confirm()
    {
        ScaleTo(1f, 1f, CountSeconds);
        return base.Confirm();
    }

    private void ScaleTo(float row, float plus, float seconds)
    {
        Transform.TweenScale(row, seconds).Ease(Ease.OutSine);
        LabelPlus.Transform.TweenScale(plus, seconds).Ease(Ease.OutSine);
    }
}
