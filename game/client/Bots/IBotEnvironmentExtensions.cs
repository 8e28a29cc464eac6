using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client.GameServer;
using Vek.Core.Geometry;
using Vek.Simulation.Client;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots;

public static class IBotEnvironmentExtensions
{
    /// <summary>Returns the view of the controlled vehicle, or null when the bot has no character or another kind.</summary>
    public static VehicleBehaviour? GetVehicle(this IBotEnvironment botEnvironment) =>
        (botEnvironment.ActiveCharacter as BotVehicle)?.Vehicle;

    /// <summary>Returns the controlled character, for code that only runs while there is one.</summary>
    public static ICharacter GetSelf(this IBotEnvironment botEnvironment) =>
        botEnvironment.ActiveCharacter ?? throw new InvalidOperationException("The bot has no character");

    public static float SqrDistanceTo(this IBotEnvironment botEnvironment, Vector2 position) =>
        Vector2.SqrDistance(botEnvironment.GetSelf().Position, position);

    /// <summary>Whether the bot stands in the safe area.</summary>
    public static bool IsSafe(this IBotEnvironment botEnvironment) =>
        botEnvironment.ObjectsProvider.IsInSafeArea(botEnvironment.GetSelf().Position);

    public static bool HasClearLineTo(this IBotEnvironment botEnvironment, IAttackTarget target) =>
        botEnvironment.ActiveCharacter is { } self && !botEnvironment.HasObstacle(self.Position, target.Position);

    /// <summary>
    /// Whether the character is a beginner's vehicle, weakened to the ratio or below, and may not be killed yet. Once the beginner has left
    /// and a bot drives it, it is a target like any other.
    /// </summary>
    public static bool MustSpare(this IBotEnvironment botEnvironment, ICharacter character, float healthRatio) =>
        character.Type == ViewType.Vehicle
        && character.HealthRatio <= healthRatio
        && !botEnvironment.WorldData.CanKill(character.OwnerId)
        && !HasLeft(character.OwnerId);

    /// <summary>Whether the ability is charged and its random delay has passed. The first call after a charge starts the delay.</summary>
    public static bool UpdateAbilityDelay(this IBotEnvironment botEnvironment)
    {
        if (!botEnvironment.AbilityProvider.IsAbilityAvailable)
            return false;

        var timer = botEnvironment.DelayBeforeAbilityTimer;
        if (!timer.IsRunning)
        {
            timer.Start();
            botEnvironment.DelayBeforeAbilityTimerThreshold = Random.Instance.Range(botEnvironment.BotBehaviourConfig.DelayBeforeAbility);
        }

        return timer.ElapsedMilliseconds > botEnvironment.DelayBeforeAbilityTimerThreshold;
    }

    /// <summary>Whether the bot's owner drives one of the two jeeps, which are too fast for a new player.</summary>
    public static bool DrivesFastVehicle(this IBotEnvironment botEnvironment) =>
        botEnvironment.ActiveCharacter is { } self
        && OwnerManager.Instance.GetOwner(self.OwnerId)?.GetOpponent()?.VehicleIdentifier
            is VehicleConfig.Identifier.JeepMachineGun or VehicleConfig.Identifier.JeepJumper;

    // Not the bot assignments: the vehicle's bot may run on another client than the bots that ask.
    private static bool HasLeft(byte ownerId) =>
        GameServerManager.Instance.Room is { } room
        && OwnerManager.Instance.GetOwner(ownerId) is { } owner
        && room.Players.All(player => player.UserId != owner.GetUserId());
}
