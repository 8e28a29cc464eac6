/*
 * Gives movement nodes short access to the bot's environment, and ties driving to the node's
 * lifetime: leaving the node stops the mover. The properties ask the environment on each read and
 * cache nothing.
 */
using Grimtread.Client.Bots.Actions;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Perception;
using Grimtread.Model.Bots;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>A leaf that drives the bot, and stops it on exit.</summary>
public abstract class MoveNode(IBotEnvironment botEnvironment) : EndPoint
{
    protected IBotEnvironment BotEnvironment => botEnvironment;

    protected BotBattleBehaviourConfig Config => botEnvironment.BotBehaviourConfig;

    protected IMoveProvider Mover => botEnvironment.MoveProvider;

    protected IMapProvider Map => botEnvironment.MapProvider;

    protected IObjectsProvider Objects => botEnvironment.ObjectsProvider;

    protected IEnemyProvider Enemies => botEnvironment.EnemyProvider;

    protected ICharacter Self => botEnvironment.GetSelf();

    /// <summary>
    /// An override has to call this base method, or the bot keeps its last move order.
    /// </summary>
    public override void OnExit()
    {
        base.OnExit();
        Mover.Stop();
    }
}
