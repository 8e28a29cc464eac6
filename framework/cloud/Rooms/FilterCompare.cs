/*
 * Decides whether a player's data meets a filter. The table overload walks the filter, looks up
 * each key in the data and passes the pair to the predicate overload, stopping at the first
 * failure. The predicate overload tests membership for array values and ordering for the rest;
 * neither keeps state.
 */
using Vek.Core.Collections;

namespace Vek.Cloud.Rooms;

/// <summary>Evaluates filters against a player's data. Values of different types never match: int 5 is not long 5.</summary>
public static class FilterCompare
{
    public static bool IsFit(FilterPredicate? predicate, object? value)
    {
        if (predicate == null || value == null)
            return false;

        if (predicate.FilterValue is Array values)
        {
            // The type check comes first, so a mismatch fails the negated operator too: NotOneOf
            // [1, 2] rejects long 3.
            return values.GetType().GetElementType() == value.GetType() && predicate.FilterOperator switch
            {
                FilterOperator.OneOf => Array.IndexOf(values, value) >= 0,
                FilterOperator.NotOneOf => Array.IndexOf(values, value) < 0,
                _ => false,
            };
        }

        if (predicate.FilterValue.GetType() != value.GetType() || value is not IComparable candidate)
            return false;

        // The player's value is the left operand: 7 against Less 10 gives a negative order and
        // passes.
        var order = candidate.CompareTo(predicate.FilterValue);
        return predicate.FilterOperator switch
        {
            FilterOperator.Equal => order == 0,
            FilterOperator.NotEqual => order != 0,
            FilterOperator.Less => order < 0,
            FilterOperator.LessOrEqual => order <= 0,
            FilterOperator.Greater => order > 0,
            FilterOperator.GreaterOrEqual => order >= 0,
            _ => false,
        };
    }

    /// <summary>Checks whether the data satisfies every predicate of a filter. An empty filter always matches.</summary>
    public static bool IsFit(DataTable? filter, DataTable? data)
    {
        if (filter == null || filter.Count == 0)
            return true;

        if (data == null)
            return false;

        foreach (var (key, condition) in filter)
        {
            // A null lookup result fails its predicate, even NotEqual. Entries that aren't
            // predicates are skipped.
            if (condition is FilterPredicate predicate && !IsFit(predicate, data.GetValueOrDefault(key)))
                return false;
        }

        return true;
    }
}
