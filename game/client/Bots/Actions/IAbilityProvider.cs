using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Actions;

/// <summary>Fires the special ability of the bot's character.</summary>
public interface IAbilityProvider
{
    bool IsAbilityAvailable { get; }

    /// <param name="target">The aim, relative to the bot.</param>
    void ActivateAbility(Vector2 target);
}
