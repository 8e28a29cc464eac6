/*
 * Runs sandbox battles inside a test client and checks how the views of map entities follow the
 * simulation. A test starts a battle, steps the client's time until the simulation has had a
 * chance to react, and then reads the view that EngineScenes.First finds in the scene. State
 * enters by different routes: through the map config before the start, through the control point
 * directly, through the collectables controller by way of PlaceUnderHero, or through a server
 * event by way of TestBattle.Receive.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Battle.MapObjects.Modifiers;
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Hud.Status;
using Grimtread.Model;
using Grimtread.Model.Battle.Collectables;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Scenes;
using Vek.Engine.UI;
using Vek.Simulation.Client;
using Vek.Simulation.Collectables;
using Vek.Simulation.Messages;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Battle;

public sealed class EntityViewTests
{
    private const int HealthConfigId = 2;

    [Fact]
    public void A_modifier_item_appears_and_vanishes_once_a_vehicle_has_taken_it()
    {
        // The battle is started by hand further down, because the stored map config has to be
        // changed before Start.
        using var client = TestClient.WithProfile();
        var map = Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.Trial)!;
        // One zone with one point leaves a single place for the item, so its position can be
        // compared exactly. The point copies the first spawn point, which puts the item where a
        // vehicle can start.
        var point = new MapConfig.GameModifierPoint { X = map.SpawnPoints[0].X, Y = map.SpawnPoints[0].Y, Capacity = 1, Amount = 1 };
        var zone = new MapConfig.GameModifierZone { Capacity = 1, Amount = 1, Points = [point] };
        map.GameModifier =
            new() { [GameModifier.ItemRage] = new() { TickTimestamp = 3000, Capacity = 1, AffectedZones = 1, Zones = [zone] } };
        new SandboxBattle(GameMode.Trial) { BotCount = 0, Modifier = GameModifier.ItemRage }.Start();

        client.RunUntil(() => EngineScenes.First<GameModifierItemBehaviour>() != null);
        var item = EngineScenes.First<GameModifierItemBehaviour>()!;

        Assert.Equal(new Vector2(point.X, point.Y), item.Container.Position.ToVector2());
        // Nothing steers a vehicle here; the item has to be taken within six simulated seconds
        // from where it lies.
        client.RunUntil(() => item.IsDestroyed, maxSeconds: 6);
    }

    [Fact]
    public void A_point_that_the_second_team_holds_is_announced_as_allied_to_a_player_of_that_team()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.ControlSectors) { BotCount = 1, Team = 2 });
        var view = EngineScenes.First<ControlPointBehaviour>()!;

        (view.Point.OwnerTeamIndex, view.Point.Progress) = (2, 0.985f);
        client.StepSeconds(1);

        // Holder and player are both team 2, hence the allied colour. The text has to read 100%
        // one second after the progress was set to 0.985.
        Assert.Equal(("100%", Theme.Ally), (view.LabelProgress!.Text.Value, view.LabelProgress.Text.Color));
        Assert.True(TestBattle.IsOpen<BattleMessageWindow>());
    }

    [Theory]
    [InlineData(HealthConfigId, "idle")] // An undamaged vehicle doesn't need it.
    [InlineData(4, "collecting")]
    public void A_pick_up_under_the_hero_shows_its_progress_only_when_it_is_of_use(int configId, string state)
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.Trial) { BotCount = 0 });

        // No bots take part and nothing has hurt the hero, so the health item stays idle while
        // item 4 starts collecting.
        PlaceUnderHero(configId);
        client.StepSeconds(0.3f);

        Assert.Equal(state, EngineScenes.First<CollectableBehavior>()!.Animator.Current!.Name);
    }

    [Fact]
    public void The_health_bar_stops_pulsing_when_the_repair_kit_under_an_undamaged_hero_is_gone()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.Trial) { BotCount = 0 });
        var pulse = EngineScenes.First<HeroHudWidget>()!.HealthPulse;
        // The item is kept because the controller must be told later that this same one is gone.
        var kit = PlaceUnderHero(HealthConfigId);
        client.StepSeconds(0.3f);
        // Without this check the last assertion would also pass for a bar that had never pulsed.
        Assert.True(pulse.IsPulsing);

        TestBattle.Lifecycle.CollectablesController.OnCollectableDestroyed(kit);
        client.StepSeconds(0.1f);

        Assert.False(pulse.IsPulsing);
    }

    [Fact]
    public void Collectables_that_the_server_removes_take_their_views_along()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.ResourceHunting));
        // The list is fetched once and then polled, so the wait relies on the engine filling this
        // same list.
        var items = OrvaneEngine.Instance.GetCollectableItems();
        client.RunUntil(() => items.Count > 0);
        var view = EngineScenes.First<CollectableBehavior>()!;

        TestBattle.Receive<GameInfoEvent>(e =>
        {
            // The entry names the viewed item and the hero as its collector, which makes the
            // removal a pick-up by the hero.
            var info = e.Collectables.CreateItem();
            (info.CollectableId.Value, info.CollectorCharacterId.Value) = (view.Item.CollectableId, TestBattle.Hero.VehicleId);
            e.Timestamp.Value = TimeInfo.GlobalTimestamp;
            e.Collectables.Add(info);
        });

        client.RunUntil(() => view.IsDestroyed, maxSeconds: 1.5f);
        // A destroyed view that stayed in the controller's list would still be handled as a live
        // one.
        Assert.DoesNotContain(view, TestBattle.Lifecycle.CollectablesController.Behaviors);
    }

    private static CollectableItem PlaceUnderHero(int configId)
    {
        // The item lies exactly at the hero's position with a radius of 1, so the hero is inside
        // it without moving.
        var item =
            new CollectableItem(99, new CollectableConfig { ConfigId = configId, Radius = 1 }) { Position = TestBattle.Hero.Position2d };
        item.SetStartPosition(item.Position);
        TestBattle.Lifecycle.CollectablesController.OnCollectableInstantiated(item);
        return item;
    }
}
