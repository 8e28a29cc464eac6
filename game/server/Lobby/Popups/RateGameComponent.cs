using Grimtread.Model.Messages;
using Grimtread.Model.Popups;
using Grimtread.Server.Players;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Popups;

/// <summary>Records how a player left the window that asks for a rating. The lobby has no schedules and never opens that window.</summary>
public sealed class RateGameComponent : IContextComponent
{
    // Every request adds an entry, and a profile that outgrows one bus message could never be saved again.
    private const int MaxEntries = 200;

    public void Init(BaseContext context)
    {
    }

    [RequestHandler(LobbyRequestCode.RateGameWindowResult)]
    public INetworkResponse? OnRateUsWindowResultRequest(INetworkRequest request, IClientPeer peer)
    {
        var result = (RateGameWindowResultRequest)request;
        var button = result.RateGameWindowButtonType.Value;
        if (peer.GetProfile()?.Save.Model.RateGameData is not { } rating || !Enum.IsDefined(button))
            return null;

        var shown = rating.ShownRateGameSchedulesItems;
        if (shown.Count < MaxEntries)
            shown.Add(new() { ShownRateUsSchedulesId = result.RateGameScheduleConfigId.Value, ButtonType = button });
        rating.NeverShowAgain |=
            button is RateGameWindowButtonType.NewerShowAgain or RateGameWindowButtonType.RateUs or RateGameWindowButtonType.Support;
        return null;
    }
}
