using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Battle.Vehicles;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;

namespace Grimtread.Model.Unplaced;

/// <summary>
/// Runs a <see cref="GameModifierArea"/>; subclasses implement the effect. The area's creator must remove it from the world once it is no
/// longer alive.
/// </summary>
public abstract class GameModifierAreaControl : IEntityControl
{
    private readonly Stopwatch _activationTimer = new();
    private readonly Stopwatch _durationTimer = new();
    private VehicleScanner? _scanner;

    protected GameWorld World { get; private set; } = null!;

    protected GameModifierArea Area { get; private set; } = null!;

    public void Init(GameWorld gameWorld, IEntity entity)
    {
        World = gameWorld;
        Area = (GameModifierArea)entity;
    }

    /// <summary>Starts the area. Call it after the area's own setup.</summary>
    public void Setup()
    {
        _scanner = new VehicleScanner(World, Area.Position, Area.Config.Radius);
        _activationTimer.Start();
        _durationTimer.Start();
    }

    public void Update(float dt)
    {
        if (_scanner == null || !Area.IsAlive)
            return;

        if (_activationTimer.HasReached(Area.Config.ActivationPeriod))
        {
            _scanner.GetCharacters().ForEach(ImplyEffect);
            _activationTimer.Restart();
        }

        if (_durationTimer.HasReached(Area.Config.DurationTime))
            Area.IsAlive = false;
    }

    protected abstract void ImplyEffect(Character character);
}
