using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Characters;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Colours of the ground marker under vehicles, deployables and structures.</summary>
internal static class UnderlayColors
{
    public static readonly Color Hero = EffectLooks.Own;
    public static readonly Color Ally = new(0.3019608f, 0.69411767f, 0.90588236f);
    public static readonly Color Enemy = new(1f, 0.25490198f, 0.25490198f);

    public static Color Of(StandardCharacterBehaviour view) => view.IsHeroOwner ? Hero : view.IsEnemy ? Enemy : Ally;
}
