using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Engine.UI;
using Vek.Engine.Materials;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>The models and icons of each vehicle, for the battle and the hangar.</summary>
[Settings("vehicles_registry", "Resources/Registries")]
public sealed class VehiclesRegistry : SystemSettings<VehiclesRegistry>
{
    public List<Data> Vehicles { get; set; } = [];

    /// <summary>The template of a reward box.</summary>
    public string Box { get; set; } = "lobby_box";

    public string GetBattle(VehicleConfig.Identifier id) => Find(id).Battle;

    /// <param name="isOpened">Whether the player has the vehicle.</param>
    public string GetLobby(VehicleConfig.Identifier id, bool isOpened) => isOpened ? Find(id).Lobby : Find(id).LobbyLocked;

    public string GetCorpse(VehicleConfig.Identifier id) => Find(id).Corpse;

    public Sprite GetVehicleSprite(VehicleConfig.Identifier id) => Find(id).Icon;

    public Sprite GetVehicleTrophySprite(VehicleConfig.Identifier id) => Find(id).TrophyIcon;

    public IReadOnlyList<Texture> GetSkinTextures(VehicleConfig.Identifier id) => Find(id).SkinTextures;

    /// <summary>A skin without an icon of its own shows the first one's.</summary>
    public Sprite GetLobbySkinIcon(VehicleConfig.Identifier id, int skinId)
    {
        var icons = Find(id).SkinIcons;
        if (skinId >= 0 && skinId < icons.Count)
            return Sprite.Load(icons[skinId]);

        Log.Error($"no icon for skinId = {skinId} vehicle = {id.GetDescription()}");
        return Sprite.Load(icons[0]);
    }

    private Data Find(VehicleConfig.Identifier id) => Vehicles.Find(data => data.Vehicle == id)
        ?? throw new KeyNotFoundException($"no vehicle config for id = {id.GetDescription()}");

    /// <summary>Models are named by their object templates, skin icons by their art.</summary>
    public sealed class Data
    {
        public VehicleConfig.Identifier Vehicle { get; set; }

        public string Battle { get; set; } = "";

        public string Lobby { get; set; } = "";

        /// <summary>The hangar template for a player who hasn't unlocked the vehicle.</summary>
        public string LobbyLocked { get; set; } = "";

        /// <summary>The template of the vehicle's wreck.</summary>
        public string Corpse { get; set; } = "";

        public required Sprite Icon { get; set; }

        public required Sprite TrophyIcon { get; set; }

        public IReadOnlyList<Texture> SkinTextures { get; set; } = [];

        public IReadOnlyList<string> SkinIcons { get; set; } = [];
    }
}
