using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>A row of a per-player score list.</summary>
public sealed class ControlSectorsScoreItem : Component
{
    public required Text LabelPlace;
    public required Text LabelScore;
    public required Text LabelName;
    public required SceneObject BackgroundRegular;
    public required SceneObject BackgroundHero;

    public void Setup(int score, int place, string playerName, bool isHero)
    {
        Object.SetActive(true);
        (LabelName.Value, LabelScore.Value, LabelPlace.Value) = (playerName, HudText.Number(score), $"{place}.");
        BackgroundHero.SetActive(isHero);
        BackgroundRegular.SetActive(!isHero);
    }

    public void Hide() => Object.SetActive(false);
}
