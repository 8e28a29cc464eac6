using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Messages;
using Vek.Core.Tasks;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Reports to the battle server that the hero's magazine is empty or full again.</summary>
public sealed class SendAmmoStatusTask(AmmoStatus status) : SubscribableTask<SendAmmoStatusTask>
{
    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<AmmoStatusRequest>();
        request.Status = status;
        new SendRequestTask(request).Launch();
        Complete();
    }
}
