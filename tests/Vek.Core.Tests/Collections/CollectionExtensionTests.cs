/*
 * Tests the extension methods for lists, linked lists, dictionaries and enums. The fast removals
 * give up the order of a list, so some checks sort the result first. Where a method reports a
 * problem to the log instead of throwing, LogCapture collects the lines for comparison.
 */
using System.ComponentModel;
using System.Runtime.Serialization;
using Vek.Core.Collections;
using Vek.Core.Unplaced;
using Vek.Testing;

namespace Vek.Core.Tests.Collections;

public sealed class CollectionExtensionTests
{
    /// <summary>
    /// One member has both attributes and the other has none, which covers the attribute texts as
    /// well as the fallback.
    /// </summary>
    private enum Point : byte
    {
        [Description("time of a frame")]
        [EnumMember(Value = "frame_time")]
        FrameTime,
        Plain,
    }

    [Fact]
    public void Fast_removal_moves_the_last_element_into_the_gap()
    {
        List<string> letters = ["A", "B", "C", "D"];
        // D takes the place of B and the list loses its last slot, so no other element has to
        // move.
        letters.FastRemoveAtIndex(1);
        Assert.Equal(["A", "D", "C"], letters);
        letters.FastRemoveAtIndex(2);
        Assert.Equal(["A", "D"], letters);
        Assert.Throws<ArgumentOutOfRangeException>(() => letters.FastRemoveAtIndex(2));

        List<int> numbers = [1, 2, 4, 3, 6];
        Assert.Equal(3, numbers.FastRemoveAll(number => number % 2 == 0));
        Assert.Equal([1, 3], numbers.Order());
        // Both remaining numbers match, but only one is removed.
        Assert.True(numbers.FastRemoveFirst(number => number > 0));
        Assert.False(numbers.FastRemoveFirst(number => number > 9));
        Assert.Single(numbers);
    }

    [Fact]
    public void Objects_are_found_by_identity()
    {
        // Building the strings at run time gives two distinct objects with equal text; equal
        // literals would be one shared object.
        var first = new string('x', 2);
        var equal = new string('x', 2);
        List<string> list = [first, equal, first];

        list.AddIfNotExist(first);
        Assert.Equal(3, list.Count);
        Assert.True(list.FastRemove(first));
        Assert.Same(first, list[0]); // the second reference moved into the hole
        Assert.Same(equal, list[1]);
        Assert.False(list.FastRemove(new string('x', 2)));
        // The text is already in the list but this object is not, so it is added and the count
        // goes from 2 back to 3.
        list.AddIfNotExist(new string('x', 2));
        Assert.Equal(3, list.Count);
    }

    [Fact]
    public void A_list_is_cut_or_filled_to_its_new_size()
    {
        List<int> list = [1, 2, 3];
        list.Resize(5, 0);
        Assert.Equal([1, 2, 3, 0, 0], list);
        list.Resize(1, 0);
        Assert.Equal([1], list);
        // With a single element the random choice has only one possible result.
        Assert.Equal(1, list.Random());
        Assert.Throws<ArgumentOutOfRangeException>(() => list.Resize(-1, 0));
        Assert.Throws<ArgumentOutOfRangeException>(() => new List<int>().Random());
    }

    [Fact]
    public void Removing_matches_from_a_linked_list_keeps_its_order()
    {
        var list = new LinkedList<int>([1, 2, 3, 4]);

        Assert.Equal(2, list.RemoveAll(number => number % 2 == 0));
        Assert.Equal([1, 3], list);
        Assert.Equal("match", Assert.Throws<ArgumentNullException>(() => list.RemoveAll(null!)).ParamName);
    }

    [Fact]
    public void A_merge_keeps_the_targets_values_and_reports_conflicts()
    {
        using var log = new LogCapture();

        // The key "a" is in both tables: the target keeps 9, one error is logged, and the merge
        // still goes on to add "b".
        var merged = new Dictionary<string, int> { ["a"] = 9 }.AddRange(new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 });

        Assert.Equal(new Dictionary<string, int> { ["a"] = 9, ["b"] = 2 }, merged);
        Assert.Equal(["[Error] Cant merge dictionaries cause have not resolved key"], log.Lines);
        Assert.Equal(2, merged.FindValue(value => value < 9));
        Assert.Equal([9, 2], merged.FindValues(value => value > 0));
        Assert.False(merged.FastTryGetValue("c", out var missing));
        Assert.Equal(0, missing);
    }

    [Fact]
    public void Enum_members_use_their_descriptions_and_fall_back_to_their_names()
    {
        Assert.Equal(("time of a frame", "frame_time"), (Point.FrameTime.GetDescription(), Point.FrameTime.GetJsonPropertyName()));
        Assert.Equal(("Plain", "Plain"), (Point.Plain.GetDescription(), Point.Plain.GetJsonPropertyName()));
        // The value 7 has no member, so its number is used as text.
        Assert.Equal("7", ((Point)7).GetDescription());

        // The static type matters: through a variable of type Enum, a member without attributes
        // gives empty texts instead of its name.
        Enum plain = Point.Plain;
        Assert.Equal((string.Empty, string.Empty), (plain.GetDescription(), plain.GetJsonProperty()));

        using var log = new LogCapture();
        // A number is accepted at compile time, so the check happens at run time: it logs an error
        // and falls back to the plain text of the value.
        Assert.Equal("5", 5.GetDescription());
        Assert.Equal(["[Error] EnumerationValue must be of Enum type"], log.Lines);
    }
}
