using Vek.Core.Registry;

namespace Grimtread.Client.Session.MatchMaking;

// SHELL(flow)
public sealed class RejoinManager : StaticSingleton<RejoinManager>
{
    public bool IsRejoin => false;

    public void SkipRejoin()
    {
    }
}
