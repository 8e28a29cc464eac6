/*
 * Lays out the wreck of each registered vehicle on the table built by ModelsScene, one slot per
 * index, and sets the vehicle explosion at slot 0, where the first wreck stands.
 */
using Grimtread.Client.Art.Registries;
using Vek.Core.Geometry;
using Vek.Engine.Templates;

namespace Grimtread.Gallery;

public sealed class WrecksScene : ClientScene
{
    public override string Name => "wrecks";

    public override string Summary => "Every vehicle's wreck on one table, the first with its explosion";

    public override float ScreenshotSeconds => 2.5f;

    public override void Build()
    {
        ModelsScene.BuildTable();
        foreach (var (index, vehicle) in VehiclesRegistry.Instance!.Vehicles.Index())
        {
            var (position, rotation) = (ModelsScene.Slot(index), Quaternion.Euler(0f, 150f, 0f));
            // The callback puts the wreck in its slot, turned by the same 150 degrees about the y
            // axis as the others.
            ObjectTemplates.Create(vehicle.Corpse, null, wreck => wreck.Transform.SetPositionAndRotation(position, rotation));
        }

        ObjectTemplates.Create(ExplosionsRegistry.Instance!.Vehicle, null, blast => blast.Transform.Position = ModelsScene.Slot(0));
    }
}
