using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Input;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Vek.Toolkit.Windows;
using static Grimtread.Client.Tests.Lobby.TestLobby;

namespace Grimtread.Client.Tests.Lobby;

public sealed class TrophyRoadTests : IDisposable
{
    private const int GoldLevel = 5;
    private const int JeepLevel = 6;
    private const VehicleConfig.Identifier Jeep = VehicleConfig.Identifier.JeepMachineGun;

    private readonly TestLobby _lobby = new();

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void Claimed_gold_flies_into_the_counter()
    {
        var card = OpenRoad(from: 50, to: 50).GetLevel(GoldLevel)!;
        _lobby.Click(card.Button);
        _lobby.Click(card.Button);
        Assert.Equal(GoldLevel, Assert.IsType<ClaimTrophyGoldRequest>(Assert.Single(_lobby.Requests)).Level.Value);

        var counter = Window<ResourcesGroupWidget>().SecondaryResourceWidget;
        _lobby.Grant<ClaimTrophyGoldResponse>(() => LobbyData.Gold.Value += 250);
        _lobby.Client.StepSeconds(0.8f);
        Assert.Equal(12, counter.Particles.Count(coin => coin.Object.IsActive));
        Assert.Equal("1250", counter.TextValue.Value);

        _lobby.Client.StepSeconds(2f);
        Assert.DoesNotContain(counter.Particles, coin => coin.Object.IsActive);
        Assert.Equal("1500", counter.TextValue.Value);
    }

    [Theory]
    [InlineData(GoldLevel, true)]
    [InlineData(GoldLevel, false)]
    [InlineData(JeepLevel, true)]
    [InlineData(JeepLevel, false)]
    public void A_refused_or_unanswered_claim_can_be_made_again(int level, bool isAnswered)
    {
        var road = OpenRoad(from: 60, to: 60);
        _lobby.Click(road.GetLevel(level)!.Button);
        if (!isAnswered)
            _lobby.Client.RunUntil(() => _lobby.Message != null);
        else if (level == GoldLevel)
            _lobby.Refuse<ClaimTrophyGoldResponse>();
        else
            _lobby.Refuse<UnlockVehicleResponse>();

        Assert.Equal(Localization.Get("[ui_request_failed]"), _lobby.Message);
        Assert.True(road.GetLevel(level)!.IsItemClaimAvailable);
        Assert.False(road.Blocker.IsActive || IsOpen<VehiclePresentationWindow>());
        Assert.NotEqual(Jeep, LobbyData.User.SelectedVehicleId);
    }

    [Fact]
    public void A_granted_vehicle_is_presented_and_selected()
    {
        var road = ClaimJeep();
        _lobby.Client.RunUntil(IsOpen<VehiclePresentationWindow>);
        _lobby.Press(Key.Escape);
        _lobby.Client.RunUntil(() => road.IsAnimatedComplete);

        Assert.True(IsOpen<LobbyTrophyWindow>());
        Assert.Equal(Jeep, LobbyData.User.SelectedVehicleId);
        var model = SelectedVehicleContainer.Instance!.SelectedVehicle.Current!;
        Assert.Equal((Jeep.ToString(), 1f, Vector3.One), (model.Object.Name, model.Opacity, model.Transform.LocalScale));
        _lobby.Click(road.ButtonBack);
        Assert.Equal("Hornet", Window<LobbyMainInterface>().LobbyVehicleWidget.LabelVehicleName.Value);
    }

    [Fact]
    public void A_connection_lost_right_after_a_claim_can_be_restored()
    {
        ClaimJeep();
        _lobby.LoseConnection();
        _lobby.Click(Window<DisconnectedWindow>().ButtonOk);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_the_scene_in_the_middle_of_a_sequence_leaves_nothing_running(bool isClaim)
    {
        _ = isClaim ? ClaimJeep() : OpenRoad(from: 40, to: 50);
        _lobby.Client.StepSeconds(0.5f);
        var errors = _lobby.Client.Log.Errors.Count();
        EngineScenes.Register("elsewhere", () => UIKit.CreateCanvas());
        EngineScenes.Load("elsewhere");
        _lobby.Client.StepSeconds(5f);

        Assert.False(AudioAmbientPlayer.Instance!.SourceLoop.IsPlaying);
        Assert.Empty(EngineScenes.Find<Window>(includeInactive: true));
        Assert.Empty(_lobby.Client.Log.Errors.Skip(errors));
    }

    [Theory]
    [InlineData(0, 3, 0, "3 / 5")]
    [InlineData(0, 14, 0, "2 / 8")]
    [InlineData(5, 39, 24, "7 / 13")]
    public void The_replay_counts_up_through_at_most_fifteen_trophies(int stored, int trophies, int start, string inLevel)
    {
        var road = OpenRoad(stored, trophies);
        var shown = new List<int>();
        _lobby.Client.RunUntil(() =>
        {
            shown.Add(int.Parse(road.MainProgress.LabelCounter.Value));
            Assert.True(road.MainProgress.Progress.Width >= 0f);
            return road.IsAnimatedComplete;
        });

        Assert.Equal(shown.Order(), shown);
        Assert.Equal((start, trophies), (shown[0], shown[^1]));
        Assert.Equal(inLevel, road.MiniProgress.LabelCount.Value);
    }

    [Fact]
    public void Behind_the_last_reward_only_the_trophies_count_on()
    {
        var end = LobbyData.Play.TrophyRoad[^1].Required;
        var road = OpenRoad(from: end - 5, to: end + 5);
        var promised = new HashSet<string>();
        _lobby.Client.RunUntil(() =>
        {
            promised.Add(road.MiniProgress.IsOn ? road.MiniProgress.LabelLevelEnd.Value : "");
            return road.IsAnimatedComplete;
        });
        Assert.Equal([$"{LobbyData.Play.TrophyRoad.Count}", ""], promised);
        Assert.Equal($"{end + 5}", road.MainProgress.LabelCounter.Value);

        _lobby.Click(road.ButtonBack);
        var widget = Window<LobbyMainInterface>().LobbyTrophyRoadWidget;
        Assert.Equal(($"{end + 5}", 1f), (widget.LabelCount.Value, widget.Progress.Value));
        Assert.False(widget.LabelLevelEnd.IsOn || widget.TicketTransform.Object.IsActive);
    }

    private LobbyTrophyWindow OpenRoad(int from, int to)
    {
        StoredSettings.SetInt(LobbyTrophyWindow.PrefsKey, from);
        UIManager.Instance.HideAllWindow();
        _lobby.Client.StepSeconds(0.3f);
        LobbyData.User.TrophyRoad.Value = to;
        return _lobby.Show<LobbyTrophyWindow>();
    }

    private LobbyTrophyWindow ClaimJeep()
    {
        var road = OpenRoad(from: 60, to: 60);
        _lobby.Click(road.GetLevel(JeepLevel)!.Button);
        _lobby.Grant<UnlockVehicleResponse>(
            () => LobbyData.Slots.VehicleSlots.Value.Add(new VehicleSlot { VehicleConfigId = Jeep, Level = 1 }));
        return road;
    }
}
