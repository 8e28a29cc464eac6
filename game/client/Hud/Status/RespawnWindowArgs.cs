using Vek.Simulation.Owners;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <param name="Timestamp">Global time in milliseconds at which the vehicle respawns.</param>
public sealed record RespawnWindowArgs(long Timestamp, Owner? Killer) : IWindowArgs;
