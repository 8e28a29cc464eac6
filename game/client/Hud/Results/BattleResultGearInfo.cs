using Grimtread.Model.Equipment;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>One gear slot on a player's card, in the colour of the player's side.</summary>
public sealed class BattleResultGearInfo : Component
{
    public required SceneObject BackgroundAlly;
    public required SceneObject BackgroundEnemy;

    /// <summary>The plate behind the icon.</summary>
    public required Image ImageBackground;

    public required Image ImageIcon;
    public required Text LabelName;

    public void Reset()
    {
        ShowIcon(false);
        LabelName.Value = "";
    }

    /// <param name="gearSlot">Null, or a slot of level 0, leaves the row empty.</param>
    public void Configurate(bool isAlly, GearSlot? gearSlot)
    {
        BackgroundAlly.SetActive(isAlly);
        BackgroundEnemy.SetActive(!isAlly);
        Reset();
        ShowIcon(gearSlot is { Level: not 0 });
    }

    private void ShowIcon(bool isShown)
    {
        ImageBackground.Object.SetActive(isShown);
        ImageIcon.Object.SetActive(isShown);
    }
}
