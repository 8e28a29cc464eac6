using Vek.Network.Server;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Rooms;

/// <summary>Controls an owner in place of a player.</summary>
public abstract class Bot
{
    /// <summary>The peer whose client runs this bot.</summary>
    public IClientPeer? Master { get; set; }

    public Owner ControlledOwner { get; set; } = null!; // set when the bot is created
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
