namespace Grimtread.Client.Art.Terrain;

/// <summary>A map's quick draft and its final bake, which may still be running. Both have the same parts in the same order.</summary>
internal sealed record MapLook(BakedMap Draft, Task<BakedMap> Final);
