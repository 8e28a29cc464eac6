using Grimtread.Client.Battle.Characters;
using Vek.Engine.Objects;
using Vek.Simulation.Characters;

namespace Grimtread.Client.Vehicles;

/// <summary>
/// Base of the parts of a character view. A part subscribes once for the view's life, so a pooled view never piles up handlers; the
/// per-frame callbacks only run while the view is valid.
/// </summary>
public abstract class CharacterPart<TView> : Component where TView : StandardCharacterBehaviour
{
    /// <summary>The root of the view, found on this object or above it.</summary>
    public TView Behaviour => field ??= Object.InParents<TView>()!;

    protected Character Character => Behaviour.Character;

    /// <summary>True for the hero and for the bots that this client simulates.</summary>
    protected bool IsDrivenLocally => Behaviour.IsHeroOwner || Behaviour.IsMyBot;

    protected override void OnCreated()
    {
        Behaviour.OnSetup += OnSetup;
        Behaviour.OnFrameUpdate += OnViewUpdate;
        Behaviour.OnLateFrameUpdate += OnViewLateUpdate;
        Behaviour.OnFixedUpdate += OnViewFixedUpdate;
        Behaviour.OnBattleEnded += StopUpdate;
        Behaviour.OnBattleTerminated += StopUpdate;
        Behaviour.OnDie += StopUpdate;
    }

    /// <summary>Called each time the view is bound to a character.</summary>
    protected virtual void OnSetup()
    {
    }

    protected virtual void OnViewUpdate(float deltaTime)
    {
    }

    protected virtual void OnViewLateUpdate(float deltaTime)
    {
    }

    protected virtual void OnViewFixedUpdate(float deltaTime)
    {
    }

    /// <summary>Called when the character dies or the battle ends.</summary>
    protected virtual void StopUpdate()
    {
    }
}
