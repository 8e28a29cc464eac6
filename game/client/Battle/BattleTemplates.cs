using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Battle.MapObjects.Structures;
using Grimtread.Client.Battle.Pools;

namespace Grimtread.Client.Battle;

/// <summary>Registers the templates of the map's objects and of the effects that belong to no weapon.</summary>
public static class BattleTemplates
{
    public static void Register()
    {
        PickupTemplates.Register();
        StructureTemplates.Register();
        ZoneTemplates.Register();
        EffectTemplates.Register();
    }
}
