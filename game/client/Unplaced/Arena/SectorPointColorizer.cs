/*
 * Writes the marker's fill colour, background colour and fill ratio straight into its material. It
 * stores no sector state, so the marker keeps its last look until the next call.
 */
using Grimtread.Client.Battle.MapObjects.Sectors;
using Vek.Engine.Drawing;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>Colours a sector's point marker when asked to; it does not follow captures by itself.</summary>
public sealed class SectorPointColorizer : SectoredItemBehaviour
{
    /// <summary>
    /// Must be assigned, with a material, before a colour or ratio is set.
    /// </summary>
    public Renderer PointRenderer = null!;
    public Color EnemyColor = Theme.Enemy;
    public Color NeutralColor = Color.White;
    public Color AllyColor = Theme.Ally;

    public void ChangeColor(Color fill, Color back)
    {
        PointRenderer.Material!.SetColor("_FillColor", fill);
        PointRenderer.Material.SetColor("_BackgroundColor", back);
    }

    public void SetNeutral() => SetAlly();

    public void SetAlly() => ChangeColor(AllyColor, NeutralColor);

    public void SetEnemy() => ChangeColor(EnemyColor, NeutralColor);

    /// <summary>
    /// The ratio is passed on without clamping.
    /// </summary>
    public void SetFillRatio(float ratio) => PointRenderer.Material!.SetFloat("_FillRatio", ratio);
}
