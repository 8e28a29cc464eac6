using Grimtread.Client.Session.Profile;
using Grimtread.Model.Messages;
using Vek.Core.Tasks;
using Vek.Network;

namespace Grimtread.Client.Session.Requests;

/// <summary>Asks the battle server to show an emoji above a vehicle. The task reports no outcome.</summary>
public sealed class BattleEmojiTask(int vehicleId, int emojiId) : SubscribableTask<BattleEmojiTask>
{
    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<BattleEmojiRequest>();
        request.VehicleId.Value = vehicleId;
        request.EmojiId.Value = emojiId;
        request.UserCategory.Value = ABTestConfiguration.UserCategory;
        request.Send();
    }
}
