using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using static Vek.Cloud.Rooms.FilterOperator;

namespace Vek.Cloud.Tests.Rooms;

public class FilterTests
{
    [Theory]
    [InlineData(Less, 10, 9, true)]
    [InlineData(Less, 10, 10, false)]
    [InlineData(LessOrEqual, 10, 10, true)]
    [InlineData(Greater, 10, 10, false)]
    [InlineData(GreaterOrEqual, 10, 11, true)]
    [InlineData(GreaterOrEqual, 10, 9, false)]
    [InlineData(Equal, "a", "a", true)]
    [InlineData(NotEqual, "a", "b", true)]
    [InlineData(Equal, 5, 5L, false)]
    [InlineData(Less, 1.5f, 1f, true)]
    [InlineData(OneOf, new[] { 1, 2 }, 2, true)]
    [InlineData(OneOf, new[] { 1, 2 }, 4, false)]
    [InlineData(NotOneOf, new[] { 1, 2 }, 4, true)]
    [InlineData(NotOneOf, new short[] { 1, 2 }, 4, false)]
    [InlineData(Equal, true, null, false)]
    public void A_predicate_matches_according_to_its_operator(FilterOperator op, object value, object? candidate, bool fits) =>
        Assert.Equal(fits, FilterCompare.IsFit(FilterPredicate.Create(op, value), candidate));

    [Theory]
    [InlineData(LessOrEqual, 1f)]
    [InlineData(Less, true)]
    [InlineData(OneOf, 1)]
    [InlineData(Equal, new[] { 1 })]
    [InlineData((FilterOperator)200, 1)]
    public void An_operator_must_be_valid_for_the_value_type(FilterOperator op, object value)
    {
        var refusal = Assert.Throws<ArgumentException>(() => FilterPredicate.Create(op, value));
        Assert.Equal("This comparison method does not match the specified type.", refusal.Message);
        Assert.Throws<NotSupportedException>(() => FilterPredicate.Create(op, new[] { 1f }));
    }

    [Fact]
    public void A_candidate_must_have_every_key_of_the_filter()
    {
        var filter = new DataTable { ["lvl"] = FilterPredicate.Create(Greater, 3), ["note"] = "no predicate" };
        Assert.True(FilterCompare.IsFit(filter, new DataTable { ["lvl"] = 4 }));
        Assert.False(FilterCompare.IsFit(filter, new DataTable { ["lvl"] = 3 }));
        Assert.False(FilterCompare.IsFit(filter, []));
        Assert.False(FilterCompare.IsFit(filter, null));
        Assert.True(FilterCompare.IsFit([], null));
    }

    [Fact]
    public void Only_actual_changes_are_detected()
    {
        var table = new DataTable { ["a"] = 1, ["b"] = 2 };
        Assert.False(DataTableComparator.IsMergeDiffer(table, null));
        Assert.False(DataTableComparator.IsMergeDiffer(table, new DataTable { ["a"] = 1 }));

        var other = new DataTable { ["a"] = 1, ["b"] = 2L, ["c"] = 3 };
        Assert.True(DataTableComparator.IsMergeDiffer(table, other));
        Assert.Equal(["b", "c"], table.Changes(other).Keys);
        table.Merge(other);
        Assert.Equal(other, table);

        Assert.False(RoomConfigComparator.IsDiffer(new RoomConfig(), new RoomConfig { Unique = false }));
        Assert.True(RoomConfigComparator.IsDiffer(new RoomConfig(), new RoomConfig { MaxPlayers = 9 }));
    }
}
