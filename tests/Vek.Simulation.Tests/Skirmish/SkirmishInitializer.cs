using Vek.Cloud.Server;
using Vek.Simulation.Rooms;

namespace Vek.Simulation.Tests.Skirmish;

/// <summary>Sets up each room of a battle server as a skirmish.</summary>
internal sealed class SkirmishInitializer : IContextInitializer
{
    /// <summary>The most recently opened room.</summary>
    public RoomContext? Room { get; private set; }

    public Rules? Rules { get; private set; }

    public void InitializeContextStorage(ContextStorage storage)
    {
    }

    public void InitializeContext(BaseContext context)
    {
        if (context is not RoomContext room)
            return;

        (Room, Rules) = (room, new Rules());
        room.AddCustomComponent(Rules);
    }
}
