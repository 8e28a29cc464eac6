using Grimtread.Client.Battle.Characters;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Movement;

internal static class FriendlyCollisions
{
    /// <summary>
    /// Lets the view pass through the valid views of its team, unless friendly collisions are on. The physics engine drops ignored pairs
    /// when a collider is switched off, so call this again after switching them on.
    /// </summary>
    public static void Ignore(StandardCharacterBehaviour view)
    {
        if (BattleConfigs.Game.Collisions.IsFriendlyCollisionActive || view is not ITeamBody body)
            return;

        foreach (var other in CharacterObjectManager.Instance.Characters)
        {
            if (other != view && other is ITeamBody mate && other.IsValid && other.Character.TeamIndex == view.Character.TeamIndex)
                SetIgnored(body, mate, true);
        }
    }

    public static void SetIgnored(ITeamBody first, ITeamBody second, bool isIgnored)
    {
        foreach (var a in first.CollisionColliders)
        {
            foreach (var b in second.CollisionColliders)
                PhysicsSpace.IgnorePair(a, b, isIgnored);
        }
    }
}
