using Vek.Network.Server;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Rooms;

/// <summary>Stands in for the player of an owner.</summary>
public abstract class Bot
{
    /// <summary>Whose client plays it.</summary>
    public IClientPeer? Master { get; set; }

    public Owner ControlledOwner { get; set; } = null!; // set with its creation
}

public sealed class DefaultBot : Bot;

public abstract class BotFactory
{
    public abstract Bot Create();
}

public sealed class BotDefaultFactory : BotFactory
{
    public override Bot Create() => new DefaultBot();
}
