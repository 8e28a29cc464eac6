/*
 * Shows the order in which ids are handed out: upwards from the last one, wrapping at the end and
 * skipping those in use.
 */
using Vek.Core.Identifiers;

namespace Vek.Core.Tests.Identifiers;

public sealed class IdGeneratorTests
{
    [Fact]
    public void Ids_wrap_around_and_a_released_one_is_reused_only_in_its_turn()
    {
        // The upper bound is exclusive: 1 to 4 holds three ids.
        var ids = new IdGenerator.Short(1, 4);
        Assert.Equal([1, 2, 3], [ids.AcquireId(), ids.AcquireId(), ids.AcquireId()]);
        Assert.Equal("All ids are already occupied", Assert.Throws<ArgumentException>(() => ids.AcquireId()).Message);

        ids.ReleaseId(3);
        Assert.Equal(3, ids.AcquireId()); // the one handed out last is looked at last, but not skipped
        ids.ReleaseId(1);
        ids.ReleaseId(2);
        Assert.Equal([1, 2], [ids.AcquireId(), ids.AcquireId()]);
    }

    [Fact]
    public void An_explicitly_acquired_id_is_skipped_later()
    {
        var ids = new IdGenerator.Int(6, 2_147_483_646);
        Assert.Equal(7, ids.AcquireId(7));
        Assert.Equal("This id (7) is already occupied ", Assert.Throws<ArgumentException>(() => ids.AcquireId(7)).Message);

        // The explicit 7 does not move the search, which still begins at 6.
        Assert.Equal([6, 8], [ids.AcquireId(), ids.AcquireId()]);
    }

    [Fact]
    public void Ids_can_be_acquired_from_a_subrange()
    {
        var ids = new IdGenerator.Short(1, 100);
        Assert.Equal([10, 11], [ids.AcquireId(10, 12), ids.AcquireId(10, 12)]);
        Assert.Equal("This id range is already occupied", Assert.Throws<ArgumentException>(() => ids.AcquireId(10, 12)).Message);

        // The third argument is the id to continue after. After 22 comes 23; after 23 the search
        // wraps to 20, and then finds 21 because 20 is taken.
        Assert.Equal([23, 20, 21], [ids.AcquireId(20, 24, 22), ids.AcquireId(20, 24, 23), ids.AcquireId(20, 24, 23)]);
        // Acquiring from a subrange leaves the general search position where it was.
        Assert.Equal(1, ids.AcquireId());
    }
}
