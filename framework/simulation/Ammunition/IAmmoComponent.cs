namespace Vek.Simulation.Ammunition;

/// <summary>A part of what a shot does, which its control sets up and updates.</summary>
public interface IAmmoComponent
{
    AmmoControl AmmoControl { get; }

    /// <summary>It is set up and not done yet.</summary>
    bool IsActive { get; }

    void Setup(AmmoControl ammoControl);

    void Update();
}
