using Grimtread.Client.Battle.Characters;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Paints a vehicle's renderers with its skin and the colour of its side.</summary>
public sealed class VehicleSkin : Component
{
    private static readonly ValueName SideColor = "_SideColor";
    private static readonly Color AllyPaint = Color.Hex("#4F9BD9").WithAlpha(0.62f);
    private static readonly Color EnemyPaint = Color.Hex("#D9534F").WithAlpha(0.62f);

    public Renderer[] Renderers = [];

    public void SetSkin(Texture texture)
    {
        foreach (var renderer in Renderers)
            renderer.Material!.MainTexture = texture;
    }

    /// <summary>Paints allies blue and enemies red over their skins. The player's own vehicle keeps its skin.</summary>
    public void PaintSide(StandardCharacterBehaviour view)
    {
        var paint = view.IsHeroOwner ? Color.Clear : view.IsEnemy ? EnemyPaint : AllyPaint;
        foreach (var renderer in Renderers)
            renderer.Material!.SetColor(SideColor, paint);
    }
}
