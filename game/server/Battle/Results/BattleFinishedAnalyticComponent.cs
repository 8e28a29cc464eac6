using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Statistics;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Results;

/// <summary>The hook for sending a stored result to server analytics. The server has no analytics, so the handler is empty.</summary>
public sealed class BattleFinishedAnalyticComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [BattleResultReadyHandler]
    public void OnBattleResultReady(BattleResult result, int userId)
    {
    }
}
