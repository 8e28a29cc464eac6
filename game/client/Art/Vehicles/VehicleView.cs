using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>A vehicle model assembled in the scene: hull, turret, gun, and tracks or wheels.</summary>
public sealed class VehicleView : Component
{
    private static readonly Vector3 Mirror = new(-1f, 1f, 1f);
    private static readonly Material TrackPaint = new("track");

    public VehicleModel Model { get; private init; } = null!;

    public Transform Turret { get; private set; } = null!;

    /// <summary>The part that carries the muzzles: the tilting gun, or else the turret.</summary>
    public Transform Gun { get; private set; } = null!;

    /// <summary>The material that this view's painted parts share.</summary>
    public Material Paint { get; private init; } = null!;

    /// <summary>The renderers of the hull, the turret and the gun.</summary>
    public List<MeshRenderer> Body { get; } = [];

    public List<MeshRenderer> Tracks { get; } = [];

    /// <summary>The wheels from front to back, right before left. Each is the child of a steering pivot.</summary>
    public List<MeshRenderer> Wheels { get; } = [];

    public static VehicleView Create(VehicleModel model, Texture skin, Transform? parent = null)
    {
        var paint = new Material("vehicle") { Name = model.Name, MainTexture = skin };
        var view = new SceneObject(model.Name, parent).Add(new VehicleView { Model = model, Paint = paint });
        view.Assemble();
        return view;
    }

    private void Assemble()
    {
        Body.Add(Transform.AddMesh("hull", Model.Hull, Paint));
        Body.Add(Transform.AddMesh("turret", Model.Turret, Paint, Model.TurretPlace));
        Gun = Turret = Body[^1].Transform;
        if (Model.Gun != null)
        {
            Body.Add(Turret.AddMesh("gun", Model.Gun, Paint, Model.GunPlace));
            Gun = Body[^1].Transform;
            Gun.LocalRotation = Quaternion.Euler(Model.GunTilt, 0f, 0f);
        }

        if (Model.Belt != null)
        {
            Tracks.Add(Transform.AddMesh("track", Model.Belt, TrackPaint));
            Tracks.Add(Transform.AddMesh("track", Model.Belt, TrackPaint, scale: Mirror));
        }

        foreach (var place in Model.Wheels)
        {
            Wheels.Add(Transform.AddChild("pivot", place).AddMesh("wheel", Model.Wheel!, Paint));
            Wheels.Add(Transform.AddChild("pivot", place * Mirror).AddMesh("wheel", Model.Wheel!, Paint, scale: Mirror));
        }
    }
}
