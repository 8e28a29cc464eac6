using Grimtread.Client.Session.Requests;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Core.Tasks;
using Vek.Network;

namespace Grimtread.Client.Tutorial.Stages;

/// <summary>Asks the battle server for one of the tutorial's pick-ups. The task reports no outcome.</summary>
public sealed class SpawnTutorialCollectableTask(Vector2 spawnPosition, CollectableType collectableType)
    : SubscribableTask<SpawnTutorialCollectableTask>
{
    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<SpawnTutorialCollectableRequest>();
        request.CollectableType.Value = (byte)collectableType;
        request.SpawnPosition.Value = spawnPosition;
        request.Send();
    }
}
