using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>An item that gives its owner something again and again.</summary>
public abstract class PeriodicControl : GameModifierItemControl
{
    private readonly Stopwatch _timer = new();

    /// <summary>Seconds.</summary>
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
