using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Trees;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Bots;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Simulation.Client;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Controllers;

/// <summary>The bot controller of the trial range, whose vehicles follow the routes of the game configuration and never miss.</summary>
public sealed class TrialBotController(BattleSession battle) : AssignedBotController(battle)
{
    private static GameConfigModel.TrialModel Trial => GameConfigStorage.ConfigModel.Trial;

    protected override Timing CreateTiming(Timing.Handler handler) => new TimingUpdate(handler, instantStart: true);

    protected override BotVehicle CreateVehicleAdapter(VehicleBehaviour vehicle) => new TrialBotVehicle(vehicle);

    protected override BotConfig.BotDifficulty GetDifficulty(ICharacter character) => LoadDifficulty(
        OwnerManager.Instance.GetOwner(character.OwnerId)?.GetOpponent()?.BotDifficulty ?? Level.Level1, LocalPlayer.Current.Category);

    protected override void Configure(BotBattleBehaviourConfig settings)
    {
        if (settings.Behaviour != BotBattleBehaviourConfig.BehaviourType.RegularVehicle)
            return;

        settings.ShootDeviationAngle = settings.ShootOffsetAngle = 0;
        settings.FirstShootDelay = settings.CommonShootDelay = Trial.BotFireRate;
    }

    protected override void InitTree(BotBattleBehaviour behaviour, ICharacter character)
    {
        if (character.Type != ViewType.Vehicle)
            base.InitTree(behaviour, character);
        else if (Trial.Bots?.Find(bot => bot.Identifier == character.OwnerId) is { } entry)
            behaviour.InitTrialBehaviourTree(entry.Mode, [.. entry.PatrolPoints.Select(point => new Vector2(point.X, point.Y))]);
    }
}
