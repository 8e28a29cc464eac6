using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Statistics;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Results;

/// <summary>The place where a stored result would enter server analytics. The server reports none, so the handler is empty.</summary>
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
