using System.Text;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Characters;
using Xunit.Abstractions;

namespace Grimtread.Model.Tests.Content;

/// <summary>
/// Simulates duels of two stationary vehicles without talents that fire and reload with perfect aim. Cover, movement and abilities are
/// not modelled.
/// </summary>
public sealed class VehicleBalanceTests(ITestOutputHelper output)
{
    private const float Step = 0.02f;

    // For some vehicles the ability, which is not simulated, is half of their strength.
    private const float MinShare = 0.5f;
    private const float Never = float.PositiveInfinity;

    private static readonly float[] Distances = [3, 6, 8, 10, 13, 15, 16, 17, 18, 20, 21, 24];

    [Fact]
    public void No_pairing_is_hopeless_when_a_player_chooses_the_distance()
    {
        using var content = new ShippedContent();
        var vehicles = Application.Get<VehicleConfigStorage>().AvailableVehicleConfigs;
        PrintTimes(vehicles);

        // The share of the column vehicle's health that the row vehicle removes before dying, at the row vehicle's best distance.
        var table = new StringBuilder("\nshare of an opponent's health taken before the own end, at the best distance\n");
        table.Append(Cells("", vehicles.Select(Short)));
        var hopeless = new List<string>();
        foreach (var own in vehicles)
        {
            var shares = vehicles.Select(other => Distances.Max(distance => ShareTaken(own, other, distance))).ToList();
            table.Append(Cells(Short(own), shares.Select(share => $"{share:P0}")));
            hopeless.AddRange(vehicles
                .Where((other, i) => shares[i] < MinShare && !other.HasAimAngleLimits) // a limited gun is flanked, not duelled
                .Select(other => $"{Short(own)} against {Short(other)}"));
        }

        output.WriteLine(table.ToString());
        Assert.Empty(hopeless);
    }

    [Fact]
    public void Each_vehicle_is_the_best_at_something()
    {
        using var content = new ShippedContent();
        var vehicles = Application.Get<VehicleConfigStorage>().AvailableVehicleConfigs;

        List<string> shared =
        [
            .. FindShared(vehicles, "ability", vehicle => vehicle.AbilityIdentifier),
            .. FindShared(vehicles, "range and speed", vehicle => (vehicle.AmmoMaxRangeStanding, vehicle.ForwardMaxSpeed)),
            .. FindShared(vehicles, "magazine and damage", vehicle => (vehicle.MaxAmmo, vehicle.AmmoDamage)),
        ];
        Assert.True(shared.Count == 0, string.Join('\n', shared));
        Assert.Equal(VehicleConfig.Identifier.TankHeavy04, vehicles.MaxBy(vehicle => vehicle.Health)!.ConfigId);
        Assert.Equal(VehicleConfig.Identifier.JeepMachineGun, vehicles.MaxBy(vehicle => vehicle.ForwardMaxSpeed)!.ConfigId);
        Assert.Equal(VehicleConfig.Identifier.Sniper, vehicles.MaxBy(vehicle => vehicle.AmmoMaxRangeStanding)!.ConfigId);
    }

    private static IEnumerable<string> FindShared<T>(IEnumerable<VehicleConfig> vehicles, string what, Func<VehicleConfig, T> trait) =>
        vehicles.GroupBy(trait)
            .Where(group => group.Count() > 1)
            .Select(group => $"{string.Join(" and ", group.Select(Short))} have the same {what}: {group.Key}");

    private void PrintTimes(IReadOnlyCollection<VehicleConfig> vehicles)
    {
        var hull = (int)vehicles.Average(vehicle => vehicle.Health);
        var table = new StringBuilder($"seconds to destroy a hull of {hull}, by distance\n");
        table.Append(Cells("", Distances.Select(distance => $"{distance}")));
        foreach (var vehicle in vehicles)
        {
            var times = Distances.Select(distance => TimeToKill(vehicle, hull, distance));
            table.Append(Cells(Short(vehicle), times.Select(time => time == Never ? "-" : $"{time:F1}")));
        }

        output.WriteLine(table.ToString());
    }

    private static float ShareTaken(VehicleConfig own, VehicleConfig other, float distance)
    {
        var (toWin, toLose) = (TimeToKill(own, other.Health, distance), TimeToKill(other, own.Health, distance));
        return toWin == Never ? 0 : toLose == Never ? 1 : Math.Min(1, toLose / toWin);
    }

    /// <summary>Returns the seconds needed to deal the given health in damage, using the real magazine logic.</summary>
    private static float TimeToKill(VehicleConfig vehicle, int health, float distance)
    {
        var damage = HitsPerShot(vehicle, distance) * vehicle.AmmoDamage;
        if (vehicle.AmmoCharging)
            damage = (int)(damage * vehicle.AmmoDamageCharged);

        if (damage == 0)
            return Never;

        var magazine = new VehicleReloading(new Character(new CharacterConfig()), vehicle, null, null);
        var chargeTime = vehicle.AmmoCharging ? vehicle.AmmoTimeToMaxRange : 0;
        for (var (time, chargedAt) = (0f, chargeTime); ; time += Step)
        {
            if (time >= chargedAt && magazine.CanShoot(false, false))
            {
                chargedAt = time + chargeTime;
                magazine.ProcessRegularShot();
                health -= damage;
                if (health <= 0)
                    return time + distance / vehicle.AmmoSpeed;
            }

            magazine.Update(Step);
        }
    }

    /// <summary>Returns how many projectiles of one shot hit a vehicle directly or with their explosion.</summary>
    private static int HitsPerShot(VehicleConfig vehicle, float distance)
    {
        var range = vehicle.AmmoCharging ? vehicle.AmmoMaxRangeCharged : vehicle.AmmoMaxRangeStanding;
        if (distance > vehicle.ShootOffset + range || distance < vehicle.AmmoMinRange)
            return 0;

        var spread = vehicle.GetVolleyWidth(distance);
        if (spread == 0)
            return vehicle.AmmoPerCascade;

        var reach = 1.25f + vehicle.AmmoWidth / 2 + vehicle.AmmoExplosionRadius;
        return Enumerable.Range(0, vehicle.AmmoPerCascade)
            .Count(i => MathF.Abs((float)i / (vehicle.AmmoPerCascade - 1) - 0.5f) * spread <= reach);
    }

    private static string Short(VehicleConfig vehicle) => vehicle.ConfigId.ToString();

    private static string Cells(string name, IEnumerable<string> cells) =>
        $"{name,-16}{string.Concat(cells.Select(cell => $"{cell,15}"))}\n";
}
