using System.Collections;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Base of the HUD effects that run one coroutine at a time.</summary>
public abstract class WidgetEffect : Component
{
    private Routine? _routine;

    /// <summary>Plays the effect from its beginning. Does nothing while the object is inactive.</summary>
    public void Animate()
    {
        _routine?.Stop();
        if (IsOn)
            _routine = StartRoutine(Play());
    }

    protected abstract IEnumerator Play();
}
