using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>
/// Base class of shot views. A view is purely visual: it moves on its own, and ends when the server's shot ends or at its maximum range.
/// </summary>
public abstract class AmmoBehaviour : Component, IAmmoBehaviour
{
    /// <summary>Called when the view has ended, for example to pool it. If null, the object is destroyed.</summary>
    public Action<AmmoBehaviour>? DestroyHandler { get; set; }

    public abstract Ammo Ammo { get; }

    public abstract ICharacterBehaviour Owner { get; }

    /// <summary>Position on the battle plane, or zero while the object is inactive or destroyed.</summary>
    public Vector2 Position2d
    {
        get => this.Exists() && Object.IsActiveInHierarchy ? Transform.Position.ToVector2() : Vector2.Zero;
        set => Transform.MoveTo(value);
    }

    public abstract void Setup(ICharacterBehaviour owner, Ammo ammo);

    public abstract bool IsCollisionPossible(ICharacterBehaviour character);

    /// <summary>Passes the view to <see cref="DestroyHandler"/>, or destroys it if there is none.</summary>
    protected void Release()
    {
        if (DestroyHandler != null)
            DestroyHandler(this);
        else
            Object.Destroy();
    }
}
