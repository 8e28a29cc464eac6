using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Runs an item whose effect repeats periodically.</summary>
public abstract class PeriodicControl : GameModifierItemControl
{
    private readonly Stopwatch _timer = new();

    /// <summary>Seconds between two applications of the effect.</summary>
    protected abstract float Period { get; }

    protected abstract void Give(Character character);

    protected override void OnActivate(Character character) => _timer.Restart();

    protected override void UpdateModifier(Character character)
    {
        if (!_timer.HasReached(Period))
            return;

        _timer.Restart();
        Give(character);
    }
}
