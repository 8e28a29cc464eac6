/*
 * Holds the settings for spawning a trial bot; the vehicle is mandatory, and the patrol points are
 * an empty list unless given.
 */
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class TrialBotSpawnParams : IBotSpawnParams
{
    public required VehicleBehaviour Vehicle { get; init; }

    public GameConfigModel.TrialModel.Bot.BehaviourMode Mode { get; init; }

    public List<Vector2> PatrolPoints { get; init; } = [];
}
