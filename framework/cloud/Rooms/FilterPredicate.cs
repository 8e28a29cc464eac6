/*
 * Pairs an operator with a value and keeps the two consistent. The constructor is private, so
 * callers go through Create, which looks up the value's exact runtime type in a table of admitted
 * operators and throws on a mismatch. FilterCompare later reads the pair, treating arrays as sets
 * of candidates and other values as comparison bounds.
 */
using static Vek.Cloud.Rooms.FilterOperator;

namespace Vek.Cloud.Rooms;

/// <summary>The comparison between a player's value and that of a <see cref="FilterPredicate"/>.</summary>
public enum FilterOperator : byte
{
    Equal = 0,
    NotEqual = 1,
    Less = 2,
    LessOrEqual = 3,
    Greater = 4,
    GreaterOrEqual = 5,
    OneOf = 6,
    NotOneOf = 7,
}

/// <summary>A condition on one value of a joining player, such as "less than 10".</summary>
public sealed class FilterPredicate
{
    private static readonly FilterOperator[] Equality = [Equal, NotEqual];
    private static readonly FilterOperator[] Inequality = [Less, Greater];
    /// <summary>
    /// Spreads Equality, so it must stay below it: static initializers run in textual order.
    /// </summary>
    private static readonly FilterOperator[] Comparison = [.. Equality, Less, LessOrEqual, Greater, GreaterOrEqual];
    private static readonly FilterOperator[] Membership = [OneOf, NotOneOf];

    /// <summary>
    /// Must follow the operator sets, or it would store nulls. A float admits only Less and
    /// Greater, so Create(Equal, 1f) throws ArgumentException, while a float[] has no entry and
    /// throws NotSupportedException.
    /// </summary>
    private static readonly Dictionary<Type, FilterOperator[]> AdmittedOperators = new()
    {
        [typeof(bool)] = Equality,
        [typeof(string)] = Equality,
        [typeof(float)] = Inequality,
        [typeof(byte)] = Comparison,
        [typeof(short)] = Comparison,
        [typeof(int)] = Comparison,
        [typeof(long)] = Comparison,
        [typeof(double)] = Comparison,
        [typeof(byte[])] = Membership,
        [typeof(short[])] = Membership,
        [typeof(int[])] = Membership,
        [typeof(long[])] = Membership,
        [typeof(double[])] = Membership,
        [typeof(string[])] = Membership,
    };

    private FilterPredicate(FilterOperator filterOperator, object filterValue)
    {
        FilterOperator = filterOperator;
        FilterValue = filterValue;
    }

    public FilterOperator FilterOperator { get; }

    /// <summary>
    /// An array is held by reference, so changing its elements after Create changes what matches.
    /// </summary>
    public object FilterValue { get; }

    /// <summary>Creates a predicate. Throws if the value's type is unsupported or the operator doesn't apply to it.</summary>
    public static FilterPredicate Create(FilterOperator op, object value)
    {
        if (!AdmittedOperators.TryGetValue(value.GetType(), out var admitted))
            throw new NotSupportedException($"A filter cannot compare values of the type {value.GetType().Name}.");

        return admitted.Contains(op)
            ? new FilterPredicate(op, value)
            : throw new ArgumentException("This comparison method does not match the specified type.");
    }

    /// <summary>
    /// An array prints as its type name, such as System.Int32[], not as its elements.
    /// </summary>
    public override string ToString() => $"value = {FilterValue} operator = {FilterOperator}";
}
