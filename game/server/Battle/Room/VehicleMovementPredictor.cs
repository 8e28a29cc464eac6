using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Battle.Room;

/// <summary>Extrapolates one vehicle's reported position along its last movement input.</summary>
public sealed class VehicleMovementPredictor(Character character, GameConfigModel.SynchronizationModel config)
{
    public float ExtrapolationFactor { get; } = config.ServerMoveExtrapolation;

    /// <summary>
    /// The limit of the extrapolation in seconds. It applies in both directions, because the timestamp comes from the client.
    /// </summary>
    public float MaxPredictionDuration { get; } = config.ServerMaxMovePredictionDuration;

    /// <param name="timestamp">When the client sent the report, in global milliseconds.</param>
    public Vector2 Predict(Vector2 newPosition, long timestamp)
    {
        var age = (float)(((double)TimeInfo.GlobalTimestamp - timestamp) / 1000);
        var duration = Math.Clamp(age, -MaxPredictionDuration, MaxPredictionDuration);
        return newPosition + character.MoveInput * (duration * ExtrapolationFactor * character.MaxSpeed);
    }
}
