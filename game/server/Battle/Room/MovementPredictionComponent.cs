/*
 * Keeps one movement predictor per vehicle, keyed by character id, from the vehicle's creation to
 * its destruction, and routes the character component's position prediction through them once the
 * battle has started.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>Extrapolates reported vehicle positions by the report's transit time. Off in single-player modes.</summary>
public sealed class MovementPredictionComponent(RoomContext room) : RoomComponent(room)
{
    private readonly Dictionary<int, VehicleMovementPredictor> _predictors = [];

    [BattleStartedHandler]
    public void OnBattleStarted()
    {
        // Only this hook depends on the mode; the predictors are kept up to date in single-player
        // modes too.
        if (!World.GetGameMode().IsSinglePlayOnly())
            Room.CharacterComponent.PredictCharacterPosition = PredictCharacterPosition;
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle) =>
        _predictors[vehicle.CharacterId] = new VehicleMovementPredictor(vehicle, GameConfigStorage.ConfigModel.Synchronization);

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle) => _predictors.Remove(vehicle.CharacterId);

    public Vector2 PredictCharacterPosition(Character character, Vector2 newPosition, long timestamp)
    {
        if (_predictors.TryGetValue(character.CharacterId, out var predictor))
            return predictor.Predict(newPosition, timestamp);

        // Without an entry the reported position is used as it came, so a miss costs the
        // extrapolation but not the movement.
        Log.Error("Cannot find predictor for " + character.CharacterId);
        return newPosition;
    }
}
