using Grimtread.Model.Vehicles;
using Vek.Core.Registry;

namespace Grimtread.Model;

/// <summary>Gives shared game code access to the client's <see cref="ILocalPlayer"/>.</summary>
public static class LocalPlayer
{
    /// <exception cref="InvalidOperationException">No player is installed, as on a server.</exception>
    public static ILocalPlayer Current =>
        CurrentOrNull ?? throw new InvalidOperationException($"No {nameof(ILocalPlayer)} is installed: the client's bootstrap does that");

    /// <summary>The installed player, or null on a server. For code that runs on both sides.</summary>
    public static ILocalPlayer? CurrentOrNull { get; private set; }

    public static void Install(ILocalPlayer player)
    {
        ProcessState.OnReset(Reset);
        CurrentOrNull = player;
    }

    public static void Reset() => CurrentOrNull = null;

    public static bool HasOpened(VehicleConfig.Identifier vehicle) => Current.FindVehicleSlot(vehicle) is { Level: > 0 };
}
