using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Actions;

/// <summary>The ability provider of turrets and mines, which have no ability.</summary>
public sealed class EmptyAbilityProvider : IAbilityProvider
{
    public bool IsAbilityAvailable => false;

    public void ActivateAbility(Vector2 target)
    {
    }
}
