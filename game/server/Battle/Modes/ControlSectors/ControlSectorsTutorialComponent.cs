using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ControlSectors;

/// <summary>Control sectors whose result is shown but not saved.</summary>
public sealed class ControlSectorsTutorialComponent : ControlSectorsComponent
{
    public ControlSectorsTutorialComponent(RoomContext room)
        : base(room) => WinConditions.DisableSave();
}
