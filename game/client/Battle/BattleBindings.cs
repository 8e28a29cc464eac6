/*
 * Plugs the client into hooks that the simulation exposes: the view factory for spawned entities,
 * the sender of character movement and the sender of obstacle changes. Install only assigns these
 * hooks; the work happens when the simulation calls them. The input dispatcher and the object
 * factory are looked up through the lifecycle's current instance at each call, so nothing here
 * holds on to one battle.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Pools;
using Grimtread.Model;
using Grimtread.Model.Battle.Entities;
using Grimtread.Model.Messages;
using Vek.Engine.Objects;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Battle;

/// <summary>Connects the client simulation to the battle's factories and to the battle server.</summary>
public static class BattleBindings
{
    public static void Install()
    {
        EntityConfigurator.Views = new EntityViews();
        EntityConfigurator.Configurate(EntityManager.Instance.Factory);
        CharacterManager.Instance.AddCharacterMovement =
            static (characterId, movement) => BattleLifecycle.Instance.InputDispatcher.AddCharacterMovement(characterId, movement);
        DynamicObstacleSyncManager.Instance.SendChangesRequest = SendObstacleChanges;
    }

    private static void SendObstacleChanges(List<DynamicObstacleInfoParam> changes)
    {
        // The request comes from the network pool, and the launched task carries it from here on.
        var request = NetworkPool.GetOperation<DynamicObstacleChangedRequest>();
        request.Obstacles.Add(changes);
        new SendRequestTask(request).Launch();
    }

    private sealed class EntityViews : IBattleViewFactory
    {
        private static ObjectFactory Factory => BattleLifecycle.Instance.ObjectFactory;

        public IEntityBehaviour SpawnControlPoint() => ViewOf(Factory.SpawnControlPoint());

        public IEntityBehaviour SpawnDeathArea() => ViewOf(Factory.SpawnDeathArea());

        public IEntityBehaviour SpawnGameModifier(GameModifier gameModifier) => ViewOf(Factory.SpawnGameModifier(gameModifier));

        /// <summary>
        /// A spawn that yields no object and an object without a view both end in this exception,
        /// so callers get a view or a failure, not null.
        /// </summary>
        private static IEntityBehaviour ViewOf(SceneObject? created) =>
            created?.Get<IEntityBehaviour>() ?? throw new InvalidOperationException("The entity's template has no entity view.");
    }
}
