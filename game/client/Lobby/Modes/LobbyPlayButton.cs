using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Modes;

/// <summary>Starts a battle in the selected mode with the selected vehicle.</summary>
public sealed class LobbyPlayButton : Component
{
    public required Button PlayButton { get; init; }

    protected override void OnCreated() => PlayButton.Clicked += OnPlay;

    private static void OnPlay()
    {
        new LobbyEvent("lobby_battle_pressed").Launch();
        var user = LocalProfile.Instance.User;
        user.CurrentVehicleId = user.SelectedVehicleId;

        var rotation = BattleRotationManager.Instance.GetRotationConfig();
        BattleRotationManager.Instance.SetCommon(rotation.Mode, rotation.Map);
        SceneManager.ProcessToBattleScene();
    }
}
