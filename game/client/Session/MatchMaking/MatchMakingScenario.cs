using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Core.Registry;

namespace Grimtread.Client.Session.MatchMaking;

// SHELL(flow)
public sealed class MatchMakingScenario : StaticSingleton<MatchMakingScenario>
{
    public GameMode CurrentGameMode { get; set; }

    public TeamMode CurrentTeamMode { get; set; }

    public GameModifier CurrentGameModifier { get; set; }

    public MapConfig.Identifier CurrentMap { get; set; }
}
