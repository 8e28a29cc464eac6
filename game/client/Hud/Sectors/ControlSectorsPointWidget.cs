using Grimtread.Client.Hud.Minimap;
using Grimtread.Model;
using Grimtread.Model.Battle.ControlPoints;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>The lettered marker of one sector in the strip under the timer.</summary>
public sealed class ControlSectorsPointWidget : SectorDisplay
{
    private const float BlinkStartAlpha = 0.4f;

    public required Image ImageAlly;
    public required Image ImageEnemy;

    public string Letter => LetterOf(Place);

    public static string LetterOf(int place) => ((char)('A' + place)).ToString();

    protected override void Draw(byte team, float blink)
    {
        var isAlly = team == LocalPlayer.Current.TeamIndex;
        ImageAlly.Object.SetActive(isAlly);
        ImageEnemy.Object.SetActive(!isAlly && team != ControlPoint.Nobody);
        ImageAlly.Alpha = ImageEnemy.Alpha = blink switch
        {
            0f => 1f,
            < 1f => float.Lerp(BlinkStartAlpha, 1f, blink),
            _ => blink - 1f,
        };
    }
}
