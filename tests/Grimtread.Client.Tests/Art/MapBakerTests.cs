/*
 * Bakes one map as a draft and in full, and compares the parts in order by their bounds and by
 * whether they have a ground.
 */
using Grimtread.Client.Art.Terrain;
using Grimtread.Model;
using Grimtread.Model.Maps;

namespace Grimtread.Client.Tests.Art;

public sealed class MapBakerTests
{
    [Fact]
    public void The_final_bake_can_replace_the_draft_part_by_part()
    {
        // Needed first: the map storage is chosen by the current player's category.
        using var client = TestClient.WithProfile();
        var maps = Application.Get<MapConfigStorage>(LocalPlayer.Current.Category);
        var baker = new MapBaker(new MapLayout(maps.GetConfig(MapConfig.Identifier.BattleIO01)!));

        var draft = baker.BakeDraft();
        var final = baker.Bake(new ParallelOptions());

        Assert.Equal(Shapes(draft), Shapes(final));

        static IEnumerable<object> Shapes(BakedMap map) => map.Parts.Select(part => (object)(part.Mesh.Bounds, part.Ground != null));
    }
}
