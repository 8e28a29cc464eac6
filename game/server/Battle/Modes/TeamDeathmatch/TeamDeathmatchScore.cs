/*
 * Listens to the world for destroyed vehicles and keeps two tallies: one per character for the
 * killer, and one per team for the side opposite the wreck. Each kill is broadcast to the room,
 * and then OnScoreChanged is scheduled, on which the win conditions check whether the battle is
 * over.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.TeamDeathmatch;

/// <summary>Counts the kills of both teams and of each character.</summary>
public sealed class TeamDeathmatchScore
{
    private readonly RoomContext _room;
    private readonly GameWorld _world;
    private readonly CharacterScores _charactersScore = new();

    public TeamDeathmatchScore(RoomContext room)
    {
        _room = room;
        _world = room.GameWorldComponent.GameWorld;
        _world.AttachHandlers(this);
    }

    /// <summary>Raised when a score has changed, outside the world's update.</summary>
    public event Action? OnScoreChanged;

    public int Team1Score { get; private set; }

    public int Team2Score { get; private set; }

    /// <summary>
    /// One event goes to the whole room, so the hero score is 0 rather than a personal value.
    /// </summary>
    public ScoreEvent GetScoreEvent() =>
        _charactersScore.CreateEvent().WithHeroScore(0).WithTeamScore(Teams.First, Team1Score).WithTeamScore(Teams.Second, Team2Score);

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character) => _room.Broadcast(GetScoreEvent());

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        // If the damager's character cannot be found, only the team tally grows.
        if (_world.CharacterSystem.GetCharacterById(vehicle.DamagerCharacterId) is { } killer)
            _charactersScore.Increment(killer);

        // The wreck's team decides, not the killer's: at 2 to 1, the loss of a first-team vehicle
        // makes it 2 to 2, whatever destroyed it.
        if (vehicle.TeamIndex == Teams.First)
            Team2Score++;
        else
            Team1Score++;

        _room.Broadcast(GetScoreEvent());
        // Scheduled rather than raised here, so that the battle is not finished in the middle of
        // the world's event handling. Listeners read the totals when they run, so kills made in
        // between are included.
        _room.Schedule(() => OnScoreChanged?.Invoke());
    }
}
