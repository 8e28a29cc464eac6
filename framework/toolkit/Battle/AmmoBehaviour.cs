using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>
/// The base of everything that shows a shot. A view flies by itself and decides nothing: it ends where the server's shot ends, or when it
/// has flown as far as that can.
/// </summary>
public abstract class AmmoBehaviour : Component, IAmmoBehaviour
{
    /// <summary>Takes the view back when it has ended. Without it the object is destroyed.</summary>
    public Action<AmmoBehaviour>? DestroyHandler { get; set; }

    public abstract Ammo Ammo { get; }

    public abstract ICharacterBehaviour Owner { get; }

    /// <summary>On the battle plane; zero while it is not in the scene.</summary>
    public Vector2 Position2d
    {
        get => this.Exists() && Object.IsActiveInHierarchy ? Transform.Position.ToVector2() : Vector2.Zero;
        set => Transform.MoveTo(value);
    }

    public abstract void Setup(ICharacterBehaviour owner, Ammo ammo);

    public abstract bool IsCollisionPossible(ICharacterBehaviour character);

    /// <summary>Hands the view back, or destroys it.</summary>
    protected void Release()
    {
        if (DestroyHandler != null)
            DestroyHandler(this);
        else
            Object.Destroy();
    }
}
