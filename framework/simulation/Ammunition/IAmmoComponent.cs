namespace Vek.Simulation.Ammunition;

/// <summary>A part of a shot's behaviour, set up and updated by its <see cref="AmmoControl"/>.</summary>
public interface IAmmoComponent
{
    AmmoControl AmmoControl { get; }

    /// <summary>True from setup until the component has finished.</summary>
    bool IsActive { get; }

    void Setup(AmmoControl ammoControl);

    void Update();
}
