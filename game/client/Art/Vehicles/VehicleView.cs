using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A vehicle in the scene: its hull, a turret that turns, and tracks or wheels that run.</summary>
public sealed class VehicleView : Component
{
    private static readonly Vector3 Mirror = new(-1f, 1f, 1f);
    private static readonly Material TrackPaint = new("track");

    private readonly List<Transform> _wheels = [];
    private readonly List<MeshRenderer> _belts = [];
    private float _way;

    public VehicleModel Model { get; private init; } = null!;

    public Transform Turret { get; private set; } = null!;

    /// <summary>The hull's and turret's own material.</summary>
    public Material Paint { get; private init; } = null!;

    public static VehicleView Create(VehicleModel model, Texture skin, Transform? parent = null)
    {
        var paint = new Material("vehicle") { Name = model.Name, MainTexture = skin };
        var view = new SceneObject(model.Name, parent).Add(new VehicleView { Model = model, Paint = paint });
        view.Put("hull", model.Hull, paint, Vector3.Zero);
        view.Turret = view.Put("turret", model.Turret, paint, model.TurretPlace);
        if (model.Belt != null)
        {
            view.PutBelt(model.Belt, Vector3.One);
            view.PutBelt(model.Belt, Mirror);
        }

        foreach (var place in model.Wheels)
        {
            view._wheels.Add(view.Put("wheel", model.Wheel!, paint, place));
            view._wheels.Add(view.Put("wheel", model.Wheel!, paint, place * Mirror));
            view._wheels[^1].LocalScale = Mirror;
        }

        return view;
    }

    /// <summary>Lets tracks or wheels run as if the vehicle had driven this far; below 0 is backward.</summary>
    public void Roll(float distance)
    {
        _way += distance;
        foreach (var belt in _belts)
            belt.Material!.MainTextureOffset = new Vector2(_way * 4.5f % 1f, 0f);

        foreach (var wheel in _wheels)
            wheel.LocalRotation = Quaternion.AngleAxis(_way / wheel.LocalPosition.y * Vector2.Rad2Deg, Vector3.Right);
    }

    private void PutBelt(Mesh mesh, Vector3 scale)
    {
        var place = Put("track", mesh, TrackPaint, Vector3.Zero);
        place.LocalScale = scale;
        _belts.Add(place.Get<MeshRenderer>()!);
    }

    private Transform Put(string name, Mesh mesh, Material material, Vector3 place)
    {
        var part = new SceneObject(name, Transform);
        part.Transform.LocalPosition = place;
        part.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });
        return part.Transform;
    }
}
