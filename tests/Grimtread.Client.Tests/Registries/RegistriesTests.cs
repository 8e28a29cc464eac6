using Grimtread.Client.Art.Registries;
using Grimtread.Model;
using Grimtread.Model.Emojis;
using Grimtread.Model.Play;
using Grimtread.Model.Tests;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Engine.Drawing;
using Vek.Testing;

namespace Grimtread.Client.Tests.Registries;

public sealed class RegistriesTests : IDisposable
{
    private const VehicleConfig.Identifier Known = VehicleConfig.Identifier.Sniper;
    private const VehicleConfig.Identifier Unknown = VehicleConfig.Identifier.Boss;

    private readonly FakeLocalPlayer _localPlayer = new();

    public RegistriesTests() => ShippedRegistries.Register();

    public void Dispose() => _localPlayer.Dispose();

    [Fact]
    public void Everything_in_the_configuration_has_art()
    {
        using var log = new LogCapture();
        var vehicles = VehiclesRegistry.Instance!;
        foreach (var vehicle in Load<PlayConfigStorage>("play.json").GetConfig()!.AvailableVehicles)
        {
            Assert.NotNull(vehicles.GetVehicleSprite(vehicle));
            Assert.NotNull(vehicles.GetVehicleTrophySprite(vehicle));
            Assert.Equal(VehicleSlot.SkinCount, vehicles.GetSkinTextures(vehicle).Count);
            for (var skin = 0; skin < VehicleSlot.SkinCount; skin++)
                Assert.NotNull(vehicles.GetLobbySkinIcon(vehicle, skin));
        }

        var global = GlobalRegistry.Instance!;
        Load<VehicleTalentsConfigStorage>("vehicle_talents.json").ForEachConfig(tree => Assert.All(tree.TalentsMap.Values, talent =>
        {
            if (talent.Type == TalentType.Undefined) // a junction
                return;

            Assert.NotNull(global.GetTalentsMainIcon(talent.IconMain));
            Assert.NotNull(global.GetTalentsMiniIcon(talent.IconMini));
        }));
        Assert.All(global.GameModeIcons.Keys, mode => Assert.NotNull(global.GetGameModeIcon(mode)));
        Assert.All(global.GameModeBackgrounds.Keys, mode => Assert.NotNull(global.GetGameModeBackground(mode)));
        Assert.All(new EmojiConfig().Emojis, emoji => Assert.NotNull(EmojiRegistry.Instance!.GetEmoji(emoji.Name!)));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Vehicles_are_found_by_their_identifier()
    {
        var vehicles = VehiclesRegistry.Instance!;
        Assert.Equal("vehicle_sniper_lobby", vehicles.GetLobby(Known, isOpened: true));
        Assert.Equal("vehicle_sniper_lobby_locked", vehicles.GetLobby(Known, isOpened: false));

        var error = Assert.Throws<KeyNotFoundException>(() => vehicles.GetBattle(Unknown));
        Assert.Equal("no vehicle config for id = Boss", error.Message);
    }

    [Fact]
    public void A_skin_without_an_icon_shows_the_first_one()
    {
        using var log = new LogCapture();
        var vehicles = VehiclesRegistry.Instance!;
        Assert.Same(vehicles.GetLobbySkinIcon(Known, 0), vehicles.GetLobbySkinIcon(Known, 99));
        Assert.Contains("no icon for skinId = 99 vehicle = Sniper", Assert.Single(log.Errors));
    }

    [Fact]
    public void A_missing_icon_returns_null()
    {
        using var log = new LogCapture();
        var global = GlobalRegistry.Instance!;
        Assert.Null(global.GetGameModeIcon(GameMode.Convoy));
        Assert.Null(global.GetTalentsMiniIcon(null));
        Assert.Null(global.GetTalentsMainIcon("none"));
        Assert.Empty(log.Errors);

        Assert.Null(EmojiRegistry.Instance!.GetEmoji("yawn"));
        Assert.Contains("no emoji with name = yawn", Assert.Single(log.Errors));
    }

    [Fact]
    public void A_tutorial_mode_uses_the_art_of_its_regular_mode()
    {
        var global = GlobalRegistry.Instance!;
        Assert.Same(global.GetGameModeIcon(GameMode.BattleIO), global.GetGameModeIcon(GameMode.BattleIOTutorial));
        Assert.Same(global.GetGameModeBackground(GameMode.BattleRoyal), global.GetGameModeBackground(GameMode.BattleRoyalTutorial));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_local_team_has_the_same_colours_for_any_team_index(byte own)
    {
        _localPlayer.TeamIndex = own;
        var other = (byte)(3 - own);
        var global = new GlobalRegistry
        {
            MinimapColors = [Color.White, Color.Black],
            EnvironmentColors = [Color.White, Color.Black],
            BorderColors = [Color.White, Color.Black],
            TextColors = [Color.White, Color.Black],
        };
        foreach (var color in (Func<byte, Color>[])
            [global.GetMinimapSectorColor, global.GetEnvironmentColor, global.GetZoneBorderColor, global.GetTeamTextColor])
        {
            Assert.Equal(Color.White, color(own));
            Assert.Equal(Color.Black, color(other));
        }
    }

    private static T Load<T>(string file) where T : IConfigStorage, new()
    {
        var storage = new T();
        storage.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", file)), 1);
        return storage;
    }
}
