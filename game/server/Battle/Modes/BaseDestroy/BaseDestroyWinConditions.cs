/*
 * Ends a base destroy battle when a radar falls or the time is up; both ways lead to Finish. The
 * constructor attaches the object to the world, which is how destroyed characters reach it.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.BaseDestroy;

/// <summary>Destroying the enemy radar wins at once; when the time is up, the healthier radar wins.</summary>
public sealed class BaseDestroyWinConditions : BaseWinConditions
{
    public BaseDestroyWinConditions(RoomContext room)
        : base(room)
    {
        World.AttachHandlers(this);
        SubscribeToTimeUp(OnTimeUp);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        // The team that lost its radar loses. Finish is handed to the room's scheduler instead of
        // being called inside the destruction handler.
        if (character is Radar)
            Room.Schedule(() => Finish(character.TeamIndex == Teams.First ? Teams.Second : Teams.First, isTimerUp: false));
    }

    private void OnTimeUp()
    {
        var radars = World.CharacterSystem.Characters.OfType<Radar>().ToList();
        // A missing radar counts as health 0, so 400 against no radar is compared as 400 to 0.
        var firstHealth = radars.FindLast(radar => radar.TeamIndex == Teams.First)?.Health ?? 0;
        var secondHealth = radars.FindLast(radar => radar.TeamIndex != Teams.First)?.Health ?? 0;
        Finish(Teams.GetLeader(firstHealth, secondHealth), isTimerUp: true);
    }
}
