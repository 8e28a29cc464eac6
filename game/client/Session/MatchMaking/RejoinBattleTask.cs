using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Offline;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Rooms;
using Vek.Core.Tasks;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Fetches the configuration of the running battle that a room passport refers to.</summary>
public sealed class RejoinBattleTask(RoomPassport directPassport) : SubscribableTask<RejoinBattleTask>
{
    protected override void Activate()
    {
        base.Activate();
        if (InventoryManager.Instance.IsIsolatedTutorial)
        {
            Finish(OfflineModeCache.BattleConfiguration, directPassport);
            return;
        }

        var request = NetworkPool.GetOperation<RejoinBattleRequest>();
        request.DirectPassport.Value = directPassport;
        new SendRequestTask<RejoinBattleResponse>(request).Launch(task => OnResponse(task.Response!), _ => OnNoResponse());
    }

    private void OnResponse(RejoinBattleResponse response)
    {
        if (response.PassportFound.ValueOrDefault && response.BattleConfiguration.IsInitialized && response.RoomPassport.IsInitialized)
            Finish(response.BattleConfiguration.Value, response.RoomPassport.Value);
        else
            Fail();
    }

    private void OnNoResponse()
    {
        RejoinManager.Instance.SkipRejoin();
        Fail();
    }

    private void Finish(BattleConfiguration? configuration, RoomPassport? passport)
    {
        if (configuration == null || passport == null)
        {
            Fail();
            return;
        }

        BattleConfigurationStorage.Instance.OnBattleConfigurated(configuration, passport);
        Complete();
    }
}
