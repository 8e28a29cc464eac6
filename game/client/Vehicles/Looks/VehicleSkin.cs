using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Characters;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Paints a vehicle's renderers with its skin and the colour of its side.</summary>
public sealed class VehicleSkin : Component
{
    private static readonly ValueName SideColor = "_SideColor";

    // Dimmed, since rapid fire would hide the vehicle's whole skin behind a bright yellow glow.
    private static readonly Color OwnPaint = Color.Lerp(EffectLooks.OwnShot, Color.Black, 0.5f).WithAlpha(0f);
    private static readonly Color AllyPaint = EffectLooks.Ally.WithAlpha(0.9f);

    // Darker than other marks of enemies: players who can't tell red from green see enemies as dark and allies as bright.
    private static readonly Color EnemyPaint = Color.Hex("#F02A2C").WithAlpha(0.9f);

    public Renderer[] Renderers = [];

    public void SetSkin(Texture texture)
    {
        foreach (var renderer in Renderers)
            renderer.Material!.MainTexture = texture;
    }

    /// <summary>
    /// Paints the turret and a strip along the hull blue for allies and red for enemies, and chooses the colour in which the vehicle glows
    /// when it is hit. The player's own vehicle keeps its skin everywhere.
    /// </summary>
    public void PaintSide(StandardCharacterBehaviour view)
    {
        var paint = view.IsHeroOwner ? OwnPaint : view.IsEnemy ? EnemyPaint : AllyPaint;
        foreach (var renderer in Renderers)
            renderer.Material!.SetColor(SideColor, paint);
    }
}
