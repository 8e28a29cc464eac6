using Vek.Core.Registry;
using Vek.Network.Client;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>Tracks which bots this client controls.</summary>
public sealed class BotManager : BaseManager<BotManager>
{
    private readonly List<int> _myBotsOwnerIds = [];

    public BotManager() => _ = new NetworkEventObserver<BotInfoEvent>(OnBotInfo);

    /// <summary>The value of the developer's bot slider. No bot logic reads it.</summary>
    public float DebugBotProximityRatio { get; set; }

    public bool IsMyBot(int ownerId) => _myBotsOwnerIds.Contains(ownerId);

    public void Clear() => _myBotsOwnerIds.Clear();

    private void OnBotInfo(BotInfoEvent e)
    {
        _myBotsOwnerIds.Clear();
        foreach (var bot in e.Bots.Params)
            _myBotsOwnerIds.Add(bot.OwnerId.Value);
    }
}
