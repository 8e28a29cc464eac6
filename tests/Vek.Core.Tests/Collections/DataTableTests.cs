/*
 * Tests how DataTable clones, compares and prints its entries, whose values may be arrays or
 * further tables. Cloning and comparing follow nested tables, while arrays are treated as single
 * references.
 */
using Vek.Core.Collections;

namespace Vek.Core.Tests.Collections;

public sealed class DataTableTests
{
    [Fact]
    public void A_clone_has_its_own_nested_tables_but_shares_arrays()
    {
        int[] numbers = [1, 2];
        var nested = new DataTable { ["speed"] = 3f };
        var table = new DataTable { [1] = nested, ["numbers"] = numbers };

        var clone = table.Clone();
        // Equality holds only because the clone shares the array: arrays are compared by identity,
        // so a copied one would make the tables differ.
        Assert.Equal(table, clone);
        ((DataTable)clone[1])["speed"] = 4f;

        Assert.Equal(3f, nested["speed"]);
        Assert.Same(numbers, clone["numbers"]);
        Assert.NotEqual(table, clone);
    }

    [Fact]
    public void Tables_are_equal_by_content_and_arrays_by_identity()
    {
        Assert.True(DataTable.Equals(new DataTable { [(byte)1] = 5 }, new DataTable { [(byte)1] = 5 }));
        // Keys keep their type: the byte 1 and the int 1 are different keys.
        Assert.False(DataTable.Equals(new DataTable { [(byte)1] = 5 }, new DataTable { [1] = 5 }));
        Assert.False(DataTable.Equals(new DataTable { [1] = 5 }, new DataTable { [1] = 5, [2] = 6 }));
        Assert.False(DataTable.Equals(new DataTable { [1] = new[] { 5 } }, new DataTable { [1] = new[] { 5 } }));
        Assert.True(DataTable.Equals(null, null));
        Assert.False(DataTable.Equals(new DataTable(), null));
    }

    [Fact]
    public void A_table_prints_one_line_for_each_entry()
    {
        var table = new DataTable { [1] = new byte[] { 1, 2 }, ["x"] = new short[] { 3 }, ["y"] = true };

        // Each entry starts with a line break, even the first. A byte array has a separator after
        // each element, other arrays only between them.
        Assert.Equal("\n1 <=> [1, 2, ]\nx <=> [3]\ny <=> True", table.ToString());
    }

    [Fact]
    public void A_self_containing_table_is_rejected_instead_of_crashing()
    {
        var deepest = new DataTable();
        var table = deepest;
        // The deepest table counts as level 1, so the loop ends with exactly MaxDepth levels,
        // which must still work.
        for (var depth = 1; depth < DataTable.MaxDepth; depth++)
            table = new DataTable { [0] = table };
        Assert.Equal(table, table.Clone());

        // Closing the circle makes the nesting endless. Without the depth limit, Clone would
        // overflow the stack, which no caller can catch.
        deepest[0] = table;
        Assert.Throws<InvalidOperationException>(() => table.Clone());
    }
}
