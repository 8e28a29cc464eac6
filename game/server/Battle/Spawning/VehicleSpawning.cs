using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Rules;
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>The steps of spawning a participant's vehicle that all spawners share.</summary>
public static class VehicleSpawning
{
    /// <summary>The world configuration of the owner's vehicle; null, with an error line, when the battle has none.</summary>
    public static CharacterConfig? FindVehicleConfig(this RoomContext room, Owner owner)
    {
        var configId = OrvaneConfigurator.GetBaseCharacterConfigId(owner.GetUserId());
        var config = room.ConfigComponent.CharacterConfigStorage.GetConfig(configId);
        if (config == null)
            Log.Error("Can not  find config for configId = " + configId);

        return config;
    }

    /// <summary>
    /// Returns the opponent's damage factor. Bots deal reduced damage in the tutorials of battle royal and the wave mode.
    /// </summary>
    public static float GetDamageMultiplier(this BattleOpponent opponent) =>
        opponent is { IsBot: true, GameMode: GameMode.BattleRoyalTutorial or GameMode.BattleIOTutorial }
            ? GameConfigStorage.ConfigModel.BattleRoyalTutorial.SimpleEnemyDamageGain
            : 1;

    public static void GrantSpawnProtection(this CharacterSystem system, Character vehicle) =>
        system.SetCharacterImmortalPeriod(vehicle, (long)(GameConfigStorage.ConfigModel.Gameplay.ImmortalTime * 1000));
}
