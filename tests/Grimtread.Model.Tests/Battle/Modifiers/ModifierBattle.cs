/*
 * Runs a TestBattle under one game modifier and tracks the items that appear in it. The
 * constructor builds and stores a map, gives modifier and map to BattleInfoSystem, subscribes to
 * the entity events and only then starts the battle. Tests move time with Pass and read Items,
 * which the events keep current.
 */
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;

namespace Grimtread.Model.Tests.Battle.Modifiers;

/// <summary>A battle with a game modifier whose objects appear at two points, (0, 0) and (20, 0), one every ten seconds.</summary>
internal sealed class ModifierBattle : IDisposable
{
    public const int Second = 1000;

    private readonly MapConfigStorage _maps = ConfigFiles.Load<MapConfigStorage>("{}");

    public ModifierBattle(GameModifier modifier, BaseGameModifierConfig? config = null, MapConfig.GameModifierConfig? places = null)
    {
        var map = new MapConfig
        {
            ConfigId = MapConfig.Identifier.Trial,
            GameModifier = new()
            {
                [modifier] = places ?? new MapConfig.GameModifierConfig
                {
                    TickTimestamp = 10 * Second,
                    Capacity = 3,
                    AffectedZones = 1,
                    Zones = [new MapConfig.GameModifierZone { Capacity = 3, Amount = 1, Points = [Point(0), Point(20)] }],
                },
            },
        };
        _maps.Replace(map.ConfigId, map);
        Battle = new TestBattle(GameMode.TeamDeathmatch, _maps);
        var info = Battle.System<BattleInfoSystem>();
        (info.GameModifier, info.MapConfig) = (modifier, map);
        if (config != null)
            Battle.World.EntitySystem.ConfigStorage.AddConfig(config.EntityConfigId, config);

        // Subscribed before Start so that no item is missed. The casts accept nothing but
        // GameModifierItem, so a test that creates another kind of entity in this world gets an
        // InvalidCastException.
        Battle.World.EntitySystem.OnEntityCreated += entity => Items.Add((GameModifierItem)entity);
        Battle.World.EntitySystem.OnEntityDestroyed += entity => Items.Remove((GameModifierItem)entity);
        Battle.Start();
    }

    public TestBattle Battle { get; }

    public List<GameModifierItem> Items { get; } = [];

    public static MapConfig.GameModifierPoint Point(float x) => new() { Capacity = 1, Amount = 1, X = x };

    public void Dispose() => Battle.Dispose();

    /// <summary>
    /// Steps of 100 ms, so Pass(10.1f) makes 101 ticks. What is left below a tenth of a second is
    /// cut off.
    /// </summary>
    public void Pass(float seconds) => Battle.Tick((int)(seconds * 10), milliseconds: 100);
}
