using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Bots;
using Grimtread.Model.Play;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Simulation.Client;

namespace Grimtread.Client.Bots.Controllers;

/// <summary>
/// The bot controller of ordinary battles. Its bots are the same whichever player's client runs them: see <see cref="BotRequirements"/>.
/// </summary>
public sealed class RegularBotController(BattleSession battle) : AssignedBotController(battle)
{
    private bool _isPaused;

    /// <summary>Suspends the trees. The characters keep their last inputs.</summary>
    public void Pause() => _isPaused = true;

    public void Resume() => _isPaused = false;

    public override void Update()
    {
        if (!_isPaused)
            base.Update();
    }

    protected override Timing CreateTiming(Timing.Handler handler) => new TimingLateUpdate(handler);

    protected override BotVehicle CreateVehicleAdapter(VehicleBehaviour vehicle) => new(vehicle);

    protected override BotConfig.BotDifficulty GetDifficulty(ICharacter character)
    {
        var level = GetHero() is { GameMode: not GameMode.BattleRoyalTutorial }
            ? GetRequirements().Difficulty
            : PlayConfigStorage.PlayConfig.Bots.DefaultDifficulty;
        Log.Info($"regular bot controller :: bot  difficulty {level}");
        return LoadDifficulty(level, UserCategory.A);
    }

    protected override void Configure(BotBattleBehaviourConfig settings)
    {
        if (GetHero() != null)
            SetBeginners(GetRequirements());

        WorldData.HeroKillPeriodInMs = settings.MaxHeroKillCount > 0
            ? (long)(Battle.MapConfig.RoundTime * 1000f / settings.MaxHeroKillCount)
            : long.MaxValue;
    }

    private static BattleOpponent? GetHero() => OwnerManager.Instance.GetHeroOwner()?.GetOpponent();

    private static BotRequirements GetRequirements() =>
        BotRequirements.Of(OwnerManager.Instance.Owners.Select(owner => owner.GetOpponent()).OfType<BattleOpponent>());

    private void SetBeginners(BotRequirements requirements)
    {
        WorldData.IsEasyMode = requirements is { IsEasyMode: true, OnlyTeam: not null };
        WorldData.HeroTeamIndex = requirements.OnlyTeam ?? 0;
        foreach (var owner in OwnerManager.Instance.Owners)
        {
            if (owner.GetOpponent() is { IsBot: false } player && player.BotDifficulty == requirements.Difficulty)
                WorldData.Beginners.Add(owner.OwnerId);
        }
    }
}
