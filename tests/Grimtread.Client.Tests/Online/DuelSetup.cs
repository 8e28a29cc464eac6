using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Tests.Battle;
using Application = Grimtread.Model.Application;

namespace Grimtread.Client.Tests.Online;

/// <summary>The battle of an <see cref="OnlineDuel"/>, which the server and both clients create for themselves.</summary>
internal static class DuelSetup
{
    /// <summary>
    /// Creates a battle without end of players 1 and 2, who start near each other on open ground. Changes the loaded configuration: the
    /// vehicle gets a dash that costs nothing.
    /// </summary>
    public static BattleConfiguration Create(VehicleConfig.Identifier vehicle)
    {
        var map = Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.TeamDeathMatch01)!;
        map.SpawnPoints = [new() { X = -8f, Y = -33f, TeamIndex = 1 }, new() { X = 4f, Y = -33f, TeamIndex = 2 }];
        map.RoundTime = int.MaxValue / 1000;
        var rules = GameConfigStorage.ConfigModel.Gameplay;
        rules.InaсtiveKickTimeout = rules.RegularRoomMaxLifetime = int.MaxValue / 1000;
        Application.Get<VehicleConfigStorage>().GetConfig(vehicle)!.AbilityIdentifier = AbilityConfig.Identifier.Dash;
        Application.Get<AbilityConfigStorage>().GetConfig(AbilityConfig.Identifier.Dash)!.PowerRequired = 0f;
        return BattleSetups.Create(GameMode.TeamDeathmatch, vehicle, (1, 1), (2, 2));
    }
}
