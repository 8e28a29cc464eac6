using static Vek.Cloud.Rooms.FilterOperator;

namespace Vek.Cloud.Rooms;

/// <summary>How a candidate's datum must stand to the value of a predicate.</summary>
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

/// <summary>What one datum of a candidate must satisfy, such as "less than 10".</summary>
public sealed class FilterPredicate
{
    private static readonly FilterOperator[] Equality = [Equal, NotEqual];
    private static readonly FilterOperator[] Inequality = [Less, Greater];
    private static readonly FilterOperator[] Comparison = [.. Equality, Less, LessOrEqual, Greater, GreaterOrEqual];
    private static readonly FilterOperator[] Membership = [OneOf, NotOneOf];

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

    public object FilterValue { get; }

    /// <summary>Refuses a value of a type that cannot be compared, and an operator that makes no sense for the type.</summary>
    public static FilterPredicate Create(FilterOperator op, object value)
    {
        if (!AdmittedOperators.TryGetValue(value.GetType(), out var admitted))
            throw new NotSupportedException($"A filter cannot compare values of the type {value.GetType().Name}.");

        return admitted.Contains(op)
            ? new FilterPredicate(op, value)
            : throw new ArgumentException("This comparison method does not match the specified type.");
    }

    public override string ToString() => $"value = {FilterValue} operator = {FilterOperator}";
}
