/*
 * Runs the base destroy mode in a room. The constructor creates the win conditions and sets the
 * respawn time; the battle start places one radar for each radar point of the map.
 * BaseDestroyWinConditions then watches these radars.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.BaseDestroy;

/// <summary>Base destroy: each of two teams defends a radar and attacks the other one.</summary>
public sealed class BaseDestroyComponent : BaseGameModeComponent
{
    public BaseDestroyComponent(RoomContext room)
        : base(room)
    {
        Conditions = new BaseDestroyWinConditions(room);
        SpawnComponent.SetPlayerRespawnTime(GameConfigStorage.ConfigModel.BaseDestroy.PlayerRespawnTime);
    }

    public override IWinConditions Conditions { get; }

    public override void OnBattleStart()
    {
        // A map without radar points is logged as an error and the battle goes on without radars
        // from here.
        if (Configurator.Map.RadarPoints is not { } radars)
        {
            Log.Error("No radar points for mapIdentifier = " + Configurator.MapIdentifier);
            return;
        }

        // BaseDestroyOrvaneConfigurator adds the config under this same id, so it must have run
        // before the battle starts.
        var config = Room.ConfigComponent.CharacterConfigStorage.GetConfig(OrvaneConfigurator.CharacterRadarConfigId())!;
        foreach (var radar in radars)
        {
            var point = new SpawnPoint(new Vector2(radar.X, radar.Y), radar.Angle);
            World.CharacterSystem.CreateCharacter(point.Describe(config, ownerId: 0, (byte)radar.TeamMask, damageMultiplier: 0));
        }
    }
}
