using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Nodes.Movement;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Drives at the nearest visible enemy and stays with it until it dies.</summary>
public abstract class ChaseNode(IBotEnvironment botEnvironment) : MoveNode(botEnvironment)
{
    private ICharacter? _objective;

    public override void OnExit()
    {
        base.OnExit();
        ClearObjective();
    }

    protected ICharacter? GetObjective() =>
        _objective is { Health: > 0 } ? _objective : _objective = Enemies.GetNearestEnemy(onlyVisible: true);

    protected void ClearObjective() => _objective = null;
}
