using Grimtread.Client.App.Sandbox;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;

namespace Grimtread.Client.Tests.Vehicles;

/// <summary>Runs a <see cref="FiringRange"/> in a test client.</summary>
internal static class TestRange
{
    /// <summary>Returns a client whose battle has started, with the bots stopped and all spawn protection over.</summary>
    /// <param name="configure">Changes the vehicle's configuration before the battle is made.</param>
    public static TestClient Open(FiringRange range, Action<VehicleConfig>? configure = null)
    {
        var client = TestClient.WithProfile();
        configure?.Invoke(Grimtread.Model.Application.Get<VehicleConfigStorage>().GetConfig(range.Vehicle)!);
        range.Start();
        client.RunUntilBattleStarts();
        FiringRange.HoldBots();
        client.RunUntil(() => FiringRange.Target is { Character.IsImmortal: false });
        return client;
    }

    public static void Fire(this TestClient client, Vector2 point, bool useAbility = false, float holdSeconds = 0.1f)
    {
        FiringRange.AimAt(point, useAbility);
        client.StepSeconds(holdSeconds);
        FiringRange.Release();
        client.Step(2);
    }
}
