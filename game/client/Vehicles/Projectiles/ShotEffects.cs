using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Pools;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Simulation.Client;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>Returns the colour of a character's shots and the factories that create their effects.</summary>
internal static class ShotEffects
{
    public static ObjectFactory ObjectFactory(this ICharacterBehaviour owner) => ((StandardCharacterBehaviour)owner).Battle.ObjectFactory;

    public static EffectFactory EffectFactory(this ICharacterBehaviour owner) => ((StandardCharacterBehaviour)owner).Battle.EffectFactory;

    /// <summary>True for the local player's team, the player included.</summary>
    public static bool IsAlly(this ICharacterBehaviour view) => view is StandardCharacterBehaviour { IsAlly: true };

    /// <summary>The colour of what a character shoots, throws or lays: its own for the player, an ally's or an enemy's.</summary>
    public static Color ShotColor(this ICharacterBehaviour view) =>
        view.IsHeroOwner ? EffectLooks.OwnShot : view.IsAlly() ? EffectLooks.AllyShot : EffectLooks.EnemyShot;

    /// <summary>Shows the circle that warns of a strike.</summary>
    /// <param name="time">Seconds until it hits.</param>
    public static void ShowWarning(Vector3 position, float radius, float time, ICharacterBehaviour owner) =>
        owner.EffectFactory().SpawnIncomingStrikeEffect(position).Setup(radius, time, owner.ShotColor());

    /// <summary>Returns the character view that a touched collider's object belongs to, or null.</summary>
    public static StandardCharacterBehaviour? FindCharacter(this SceneObject touched) => touched.InParents<StandardCharacterBehaviour>();
}
