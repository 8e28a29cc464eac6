/*
 * Steers at the objective on each Process call, or stands still, and always reports running, so it
 * never gives way to another node by its result. Destruction events arrive outside that cycle and
 * reset the chase.
 */
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Simulation.Behaviours;
using Vek.Simulation.Client;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>The whole behaviour of a tracked mine: it drives into an enemy, and waits while it sees none.</summary>
public sealed class TrackedMinePursuit : ChaseNode, ICleanable
{
    private readonly EventObserver<CharacterDestroyedEvent> _characterDestroyedEventObserver;

    public TrackedMinePursuit(IBotEnvironment botEnvironment) : base(botEnvironment) =>
        _characterDestroyedEventObserver = new(OnCharacterDestroyedEvent);

    public override Result Process()
    {
        if (GetObjective() is { } objective)
            Mover.Move(objective.Position, direct: false);
        else
            Mover.Stop();

        return Result.Running;
    }

    public override void Reset()
    {
        ClearObjective();
        Mover.Stop();
    }

    public void Cleanup() => _characterDestroyedEventObserver.Unsubscribe();

    private void OnCharacterDestroyedEvent(CharacterDestroyedEvent e)
    {
        // The event is raised for other characters too, so the ids are compared; with no active
        // character there is nothing left to steer.
        if (BotEnvironment.ActiveCharacter is not { } self || self.CharacterId == e.Character.CharacterId)
            Reset();
    }
}
