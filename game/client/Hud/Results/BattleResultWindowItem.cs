using Grimtread.Client.Art.Registries;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>One player's row on the scoreboard.</summary>
public sealed class BattleResultWindowItem : Component
{
    public required SceneObject HeroHighlight;
    public required Image ImageVehicle;
    public required Text LabelName;
    public required Text LabelLevel;
    public required Text LabelKills;
    public required Text LabelDeaths;
    public required Text LabelAssists;
    public required Text LabelPoints;

    public void Setup(BattleOpponent opponent, OpponentResult result, bool showsPoints)
    {
        var isHero = opponent.UserId == LocalPlayer.Current.UserId;
        HeroHighlight.SetActive(isHero);
        LabelName.Color = isHero ? Theme.OwnVehicle : Theme.TextStrong;
        LabelName.Value = HudText.PlayerName(opponent.PlayerName);
        LabelLevel.Value = HudText.Number(new VehicleLevelModule(opponent.VehicleIdentifier, opponent.VehicleExp, null).Level);
        LabelKills.Value = HudText.Number(result.Kills);
        LabelDeaths.Value = HudText.Number(result.Deaths);
        LabelAssists.Value = HudText.Number(result.Assists);
        LabelPoints.Value = showsPoints ? HudText.Number(result.Points) : "";
        ImageVehicle.Sprite = VehiclesRegistry.Instance!.GetVehicleSprite(opponent.VehicleIdentifier);
    }
}
