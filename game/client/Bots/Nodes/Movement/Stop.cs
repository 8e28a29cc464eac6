using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Stops the bot on entry and succeeds.</summary>
public sealed class Stop(IBotEnvironment botEnvironment) : EndPoint
{
    public override void OnEnter()
    {
        base.OnEnter();
        botEnvironment.MoveProvider.Stop();
    }

    public override Result Process() => Result.Success;
}
