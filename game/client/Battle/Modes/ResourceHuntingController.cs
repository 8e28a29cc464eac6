using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Rules;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Marks the points of the map at which resources spawn.</summary>
public sealed class ResourceHuntingController : IGameModeController
{
    public void OnCreate()
    {
        var battle = BattleLifecycle.Instance;
        var leadSeconds = GameConfigStorage.ConfigModel.ResourceHunting.ResourceAnimationStartBeforeSpawn;
        foreach (var point in battle.MapConfig.ResourcePoints ?? [])
        {
            if (point.Visualize)
                battle.ObjectFactory.SpawnResourcePointForHunt(point.X, point.Y)?.Init(leadSeconds);
        }
    }
}
