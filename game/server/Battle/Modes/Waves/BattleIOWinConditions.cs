using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Battle.Room;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.Waves;

/// <summary>
/// The win conditions of the wave mode. It has no time limit: it ends when the last player's vehicle is destroyed, or in the tutorial after
/// a fixed number of waves. The players' team always counts as the winner; the wave reached is their score.
/// </summary>
public sealed class BattleIOWinConditions : BaseWinConditions
{
    private readonly IOSpawnComponent _enemies;
    private readonly BattleIOScore _score;

    public BattleIOWinConditions(RoomContext room, IOSpawnComponent enemies, BattleIOScore score)
        : base(room)
    {
        _enemies = enemies;
        _score = score;
        World.AttachHandlers(this);
        enemies.OnWaveComplete += OnWaveComplete;
    }

    protected override bool SendsIntermediateFlag => true;

    public void UnconditionalFinish() => Finish(Teams.First, isTimerUp: false);

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        if (Room.OwnerComponent.GetPeer(vehicle.OwnerId) is { } peer)
            Room.RequireComponent<AttendanceComponent>().Eliminate(peer);
        if (!World.CharacterSystem.Characters.Any(IsLivingPlayer))
            Room.Schedule(UnconditionalFinish);
    }

    protected override void ProcessBattleResult(BattleResult result)
    {
        foreach (var record in result.OpponentsResult!)
        {
            record.Points = record.Place = _enemies.Wave;
            record.RoundGold = _score.GetRoundGold(record.OwnerId);
        }

        base.ProcessBattleResult(result);
    }

    private bool IsLivingPlayer(Character character) =>
        character is Vehicle { Health: > 0 } && World.OwnerSystem.GetOwner(character.OwnerId).IsRealPlayer();

    private void OnWaveComplete(int wave)
    {
        if (World.GetGameMode() == GameMode.BattleIOTutorial && wave >= GameConfigStorage.ConfigModel.BattleIO.TutorialWaves)
            UnconditionalFinish();
    }
}
