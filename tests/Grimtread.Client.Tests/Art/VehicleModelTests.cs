/*
 * Builds body and tracks of each vehicle into one mesh, so that the budget covers both together.
 */
using Grimtread.Client.Art.Vehicles;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Tests.Art;

public sealed class VehicleModelTests
{
    private const int MaxTriangles = 1500;

    [Fact]
    public void Every_vehicle_stays_within_the_triangle_budget() => Assert.All(VehicleModels.Identifiers, vehicle =>
    {
        var (model, mesh) = (VehicleModels.Get(vehicle), new MeshBuilder());
        model.AddBody(mesh);
        model.AddTracks(mesh);

        // The lower limit catches a model that adds nothing.
        Assert.InRange(mesh.TriangleCount, 1, MaxTriangles);
    });
}
