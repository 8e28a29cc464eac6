using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Input;
using Vek.Engine.Scenes;
using Vek.Engine.UI.Pointers;
using static Grimtread.Client.Tests.Lobby.TestLobby;

namespace Grimtread.Client.Tests.Lobby;

public sealed class VehicleWindowTests : IDisposable
{
    private const VehicleConfig.Identifier Rhino = VehicleConfig.Identifier.TankHeavy01;
    private const VehicleConfig.Identifier Badger = VehicleConfig.Identifier.TankMedium01;

    private readonly TestLobby _lobby = new();

    private static SelectedVehicle Display => SelectedVehicleContainer.Instance!.SelectedVehicle;

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void A_click_on_the_hangar_leads_to_selecting_a_vehicle_and_a_drag_only_turns_the_camera()
    {
        var area = EngineScenes.First<VehicleRotationArea>()!;
        _lobby.Client.Host.Drag(area, new Vector2(200f, 0f));
        Assert.InRange(SelectedVehicleContainer.Instance!.CameraPivotHorizontal.LocalEulerAngles.y, 30f, 90f);
        Assert.True(IsOpen<LobbyMainInterface>());

        _lobby.Click(area);
        var owned = Window<LobbySelectVehicleWindow>().ContainerUnlocked.Object.AllInChildren<LobbySelectVehicleWindowItem>();
        Assert.Equal([Rhino, Badger], owned.Select(card => card.VehicleId));
        _lobby.Click(owned[1].Button);
        _lobby.Click(Window<LobbyVehicleWindow>().ButtonSelect);

        Assert.True(IsOpen<LobbyMainInterface>());
        Assert.Equal((Badger, Badger.ToString()), (LobbyData.User.SelectedVehicleId, Display.Current!.Object.Name));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skin_is_kept_and_presented_only_when_the_server_has_sold_it(bool isSold)
    {
        var skins = _lobby.Show<LobbyVehicleWindow>().Skins;
        _lobby.Click(skins.Items[1].Button);
        _lobby.Click(skins.ButtonBuy);
        skins.ButtonBuy.Click();
        _lobby.Press(Key.Escape);
        Assert.Equal(1, Assert.IsType<UnlockVehicleRequest>(Assert.Single(_lobby.Requests)).SkinIndex.Value);
        Assert.Equal(0, LobbyData.User.SelectedVehicleSkinIndex(Rhino));

        if (isSold)
            _lobby.Grant<UnlockVehicleResponse>(() => LobbyData.Slots.GetVehicleSlot(Rhino)!.OwnedSkins |= 1 << 1);
        else
            _lobby.Refuse<UnlockVehicleResponse>();
        _lobby.Client.StepSeconds(1.2f);
        Assert.Equal((isSold, !isSold), (IsOpen<VehiclePresentationWindow>(), _lobby.Message != null));
        if (isSold)
            _lobby.Click(Window<VehiclePresentationWindow>().ButtonContinue);

        var chosen = isSold ? 1 : 0;
        Assert.True(IsOpen<LobbyVehicleWindow>() && skins.Items[chosen].ContainerSelected.IsActive);
        Assert.False(skins.ButtonBlocker.Object.IsActive);
        Assert.Equal(chosen, LobbyData.User.SelectedVehicleSkinIndex(Rhino));
    }

    [Fact]
    public void A_connection_lost_right_after_the_purchase_of_a_skin_can_be_restored()
    {
        var skins = _lobby.Show<LobbyVehicleWindow>().Skins;
        _lobby.Click(skins.Items[1].Button);
        _lobby.Click(skins.ButtonBuy);
        _lobby.Grant<UnlockVehicleResponse>(() => LobbyData.Slots.GetVehicleSlot(Rhino)!.OwnedSkins |= 1 << 1);
        _lobby.LoseConnection();

        _lobby.Click(Window<DisconnectedWindow>().ButtonOk);
    }

    [Fact]
    public void An_upgrade_can_not_be_bought_again_while_its_response_is_late()
    {
        var level = LobbyData.Slots.GetVehicleSlot(Rhino)!.Level;
        bool? isUpgraded = null;
        var window = _lobby.Show<LobbyVehicleConfirmWindow>(new LobbyVehicleConfirmWindowArgs(
            Rhino, new VehicleUpgradeRequirements(), IsFreeMode: true, result => isUpgraded = result));
        _lobby.Client.StepSeconds(1f);
        _lobby.Click(window.ButtonConfirm);
        _lobby.Client.StepSeconds(10f);
        _lobby.Press(Key.Escape);
        Assert.True(IsOpen<LobbyVehicleConfirmWindow>() && window.Blocker.IsActive);

        Assert.IsType<UpgradeVehicleRequest>(Assert.Single(_lobby.Requests));
        _lobby.Grant<UpgradeVehicleResponse>(() => LobbyData.Slots.GetVehicleSlot(Rhino)!.Level++);
        _lobby.Client.StepSeconds(2f);
        Assert.Equal((true, level + 1), (isUpgraded, LobbyData.Slots.GetVehicleSlot(Rhino)!.Level));
    }

    [Fact]
    public void The_skins_of_a_locked_vehicle_can_be_previewed_but_not_bought()
    {
        var window = _lobby.Show<LobbyVehicleWindow>(new LobbyVehicleWindowArgs(VehicleConfig.Identifier.Sniper));
        _lobby.Click(window.Skins.Items[2].Button);

        Assert.False(window.Skins.IsPopupOpened || window.ContainerControls.IsActive);
        Assert.Equal(0, LobbyData.User.SelectedVehicleSkinIndex(VehicleConfig.Identifier.Sniper));
    }

    [Fact]
    public void A_slide_parks_the_old_vehicle_and_ignores_requests_while_it_runs()
    {
        var old = Display.Current!;
        Display.Show(Badger, 0, direction: 1);
        Assert.True(SelectedVehicleContainer.Instance!.Object.Child(Badger.ToString())!.Transform.Position.x > 10f);
        Display.Show(VehicleConfig.Identifier.Sniper, 0);
        _lobby.Client.RunUntil(() => !Display.IsAnimating);
        Assert.Equal((Badger.ToString(), -1000f), (Display.Current!.Object.Name, MathF.Round(old.Transform.Position.x)));

        Display.Show(Rhino, 0); // still fading out
        _lobby.Client.StepSeconds(1f);
        Assert.Equal(1f, old.Opacity);
    }
}
