using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Maps;
using Vek.Simulation.Client;

namespace Grimtread.Tools.Balance;

/// <summary>Counts how often each sector is taken from the other team.</summary>
public sealed class SectorTable
{
    private readonly Dictionary<int, (byte Owner, int Takeovers)> _current = [];
    private readonly List<(MapConfig.Identifier Map, int Sector, int Takeovers)> _finished = [];

    /// <summary>Records the owners of the sectors in the running battle.</summary>
    public void Sample()
    {
        foreach (var behaviour in EntityManager.Instance.GetBehaviours(static behaviour => behaviour.Entity is ControlPoint))
        {
            var point = (ControlPoint)behaviour.Entity;
            if (!point.IsConquest || point.OwnerTeamIndex == ControlPoint.Nobody)
                continue;

            var (owner, takeovers) = _current.GetValueOrDefault(point.SectorId, (point.OwnerTeamIndex, 0));
            _current[point.SectorId] = (point.OwnerTeamIndex, owner == point.OwnerTeamIndex ? takeovers : takeovers + 1);
        }
    }

    public void Add(BattleResult battle)
    {
        _finished.AddRange(_current.Select(sector => (battle.MapIdentifier, sector.Key, sector.Value.Takeovers)));
        _current.Clear();
    }

    /// <summary>A sector counts only for the battles in which it was captured at all.</summary>
    public void Print(TextWriter output)
    {
        output.WriteLine($"\n{"map",-20}{"sector",8}{"battles",8}{"takeovers",10}");
        foreach (var rows in _finished.GroupBy(row => (row.Map, row.Sector)).OrderBy(rows => rows.Key))
            output.WriteLine($"{rows.Key.Map,-20}{rows.Key.Sector,8}{rows.Count(),8}{rows.Average(row => row.Takeovers),10:F2}");
    }
}
