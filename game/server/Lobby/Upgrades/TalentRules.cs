using Grimtread.Model;
using Grimtread.Model.Vehicles;

namespace Grimtread.Server.Lobby.Upgrades;

/// <summary>Checks and prices a talent list that a client wants for a vehicle.</summary>
public static class TalentRules
{
    /// <summary>
    /// The gold for the points that the list adds to the stored one. Null when the tree does not allow the list, or when it adds points and
    /// takes others back: such a list was made before an earlier purchase had arrived, and would undo it.
    /// </summary>
    /// <param name="talents">Node ids, each once for every point in that node.</param>
    public static int? GetPrice(VehicleSlot vehicle, IReadOnlyList<short> talents)
    {
        var tree = Application.Get<VehicleTalentsConfigStorage>().GetConfig(vehicle.VehicleConfigId);
        if (tree == null || talents.Count > CountPoints(vehicle))
            return null;

        var points = talents.CountBy(id => id).ToDictionary();
        if (CountValidPoints(tree.FirstTalent, points) != talents.Count)
            return null;

        var kept = points.Sum(node => Math.Min(node.Value, vehicle.Talents.Count(id => id == node.Key)));
        var (added, removed) = (talents.Count - kept, vehicle.Talents.Count(tree.TalentsMap.ContainsKey) - kept);
        return added > 0 && removed > 0 ? null : tree.PriceApply * added;
    }

    /// <summary>
    /// The talents to store when the player has chosen these. Talents of another release stay as long as points are left for them and the
    /// player doesn't empty the tree.
    /// </summary>
    public static IEnumerable<short> Merge(VehicleSlot vehicle, IReadOnlyList<short> talents)
    {
        var tree = Application.Get<VehicleTalentsConfigStorage>().GetConfig(vehicle.VehicleConfigId);
        var unknown = vehicle.Talents.Where(id => tree?.TalentsMap.ContainsKey(id) == false);
        return talents.Count == 0 ? [] : talents.Concat(unknown.Take(CountPoints(vehicle) - talents.Count));
    }

    private static int CountPoints(VehicleSlot vehicle) =>
        new VehicleLevelModule(vehicle.VehicleConfigId, vehicle.Experience, vehicle.Talents).TalentsTotal;

    /// <summary>Counts the points that fit their nodes, below full prerequisites. Junctions take no points and are always open.</summary>
    private static int CountValidPoints(TalentNodeConfig? node, Dictionary<short, int> points)
    {
        if (node == null)
            return 0;

        var capacity = node.Type == TalentType.Undefined ? 0 : node.Count;
        var valid = Math.Min(points.GetValueOrDefault(node.Id), capacity);
        return valid < capacity ? valid : valid + node.NextTalents.Sum(next => CountValidPoints(next, points));
    }
}
