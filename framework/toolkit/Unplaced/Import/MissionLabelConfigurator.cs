using System.Globalization;

namespace Vek.Toolkit.Unplaced.Import;

/// <summary>Selects the localization key of a mission's description by its objective and its exact set of conditions.</summary>
/// <typeparam name="TObjective">The game's mission objectives.</typeparam>
/// <typeparam name="TCondition">The game's condition types, as flags.</typeparam>
public sealed class MissionLabelConfigurator<TObjective, TCondition>
    where TObjective : struct, Enum
    where TCondition : struct, Enum
{
    public List<MissionLabelRoot> MissionLabelRoots { get; init; } = [];

    /// <param name="isGlobal">True if the mission's progress spans all battles instead of a single one.</param>
    /// <returns>The key, or an empty string if no label matches.</returns>
    public string GetLabel(TObjective objective, IEnumerable<TCondition> conditions, bool isGlobal)
    {
        var all = conditions.Aggregate(0L, (union, condition) => union | NumberOf(condition));
        var labels = MissionLabelRoots.Find(root => root.Objective.Equals(objective))?.MissionConditionLabels;
        return labels?.Find(label => NumberOf(label.Condition) == all)?.GetLabel(isGlobal) ?? "";
    }

    private static long NumberOf(TCondition condition) => Convert.ToInt64(condition, CultureInfo.InvariantCulture);

    public sealed record MissionLabelRoot(TObjective Objective, List<MissionConditionLabel> MissionConditionLabels);

    public sealed record MissionConditionLabel(TCondition Condition, string LabelGlobal, string LabelLocal)
    {
        public string GetLabel(bool isGlobal) => isGlobal ? LabelGlobal : LabelLocal;
    }
}
