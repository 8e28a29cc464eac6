/*
 * Checks which renderers below a scenery object are switched on as the camera moves. Add builds
 * box-shaped parts, then CullingBehaviour is added to their parent, and each host step lets it
 * update the renderers' IsEnabled. Parts have to exist before the behaviour is added, as in each
 * test here.
 */
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Toolkit.Unplaced;

namespace Vek.Toolkit.Tests.Culling;

public sealed class CullingTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly SceneObject _scenery = new("scenery");
    /// <summary>
    /// Field initializers run from top to bottom, so the host exists before these scene objects are
    /// created.
    /// </summary>
    private readonly Transform _camera = new SceneObject("camera").Add<Camera>().Transform;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Scenery_is_drawn_from_the_first_frame_on_wherever_the_camera_begins()
    {
        var near = Add(25, 15);
        var far = Add(75, 15);
        _scenery.Add<CullingBehaviour>();
        // Adding the behaviour switches both parts off at once; only the first step turns on those
        // near the camera.
        Assert.False(near.IsEnabled || far.IsEnabled);
        _host.Step();
        Assert.Equal((true, false), (near.IsEnabled, far.IsEnabled));
    }

    [Fact]
    public void A_part_is_drawn_as_long_as_any_of_its_sectors_is_in_view()
    {
        var wide = Add(50, 15, width: 30); // from 35 to 65
        _scenery.Add<CullingBehaviour>();
        var trace = new List<bool>();
        // The order matters, because the answer depends on where the camera was before: the part
        // shows at 62 but not at 72, which is reached from 80.
        foreach (var x in new[] { -30, -10, 40, 62, 80, 72, 60 })
        {
            _camera.Position = new Vector3(x, 30, 0);
            _host.Step();
            trace.Add(wide.IsEnabled);
        }

        Assert.Equal([false, true, true, true, false, false, true], trace); // 72 is not far enough from 80
    }

    [Fact]
    public void High_objects_and_those_on_other_layers_are_never_culled()
    {
        var high = Add(100, 100, height: 40);
        var vehicle = Add(100, 100);
        vehicle.Object.Layer = PhysicsLayers.Of("Character");
        var gone = Add(5, 5);
        _scenery.Add<CullingBehaviour>();
        // The renderer is destroyed after the behaviour has been added, so the step must cope with
        // a part that is gone.
        gone.Object.DestroyNow();
        _host.Step();
        Assert.True(high.IsEnabled && vehicle.IsEnabled);
    }

    private MeshRenderer Add(float x, float z, float width = 2, float height = 0)
    {
        var part = new SceneObject("part", _scenery.Transform) { Layer = PhysicsLayers.Of("Environment") };
        part.Transform.Position = new Vector3(x, height, z);
        var box = new MeshBuilder();
        // The box is centred on x, so a width of 30 at x = 50 reaches from 35 to 65.
        box.Box(new Vector3(-width / 2, 0, -1), new Vector3(width / 2, 2, 1), Color.White);
        return part.Add(new MeshRenderer { Mesh = box.Build("part") });
    }
}
