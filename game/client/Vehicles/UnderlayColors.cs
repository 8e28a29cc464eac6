using Grimtread.Client.Battle.Characters;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Vehicles;

/// <summary>Colours of the ground marker under vehicles, turrets and tracked mines.</summary>
internal static class UnderlayColors
{
    public static readonly Color Hero = new(0.4627451f, 0.78431374f, 0.17254902f);
    public static readonly Color Ally = new(0.3019608f, 0.69411767f, 0.90588236f);
    public static readonly Color Enemy = new(1f, 0.25490198f, 0.25490198f);

    public static Color OfTeam(StandardCharacterBehaviour view) => view.IsEnemy ? Enemy : Ally;
}
