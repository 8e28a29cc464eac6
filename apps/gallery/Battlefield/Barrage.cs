/*
 * Strikes again and again around the battle's focus. One clock, _passed, drives it: below zero it
 * waits, from zero to Warning the circle fills, and at Warning the explosion shows, the clock goes
 * back and Aim moves the circle elsewhere.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;

namespace Grimtread.Gallery.Battlefield;

/// <summary>Shells from far away. A red circle fills up before each of them strikes.</summary>
public sealed class Barrage : Component
{
    private const float Warning = 1.3f;
    private const float Radius = 1.9f;

    private readonly SeededRandom _chance = new(77);
    private MeshRenderer _zone = null!;
    private float _passed;

    public required Battle Battle { get; init; }

    /// <summary>Seconds until the first strike.</summary>
    public required float Delay { get; init; }

    protected override void OnCreated()
    {
        Transform.LocalScale = Vector3.One * (Radius * 2f);
        _zone = Object.Add(
            new MeshRenderer { Mesh = GroundShapes.Square, SharedMaterial = new Material("zone") { Color = Color.Hex("#FF4657") } });
        _zone.Material!.SetVector("_scale", new System.Numerics.Vector4(Radius * 2f, Radius * 2f, 0f, 0f));
        // With a Delay of 2 the clock starts at -0.7 and reaches 1.3 after two seconds.
        _passed = Warning - Delay;
        Aim();
    }

    protected override void OnUpdate()
    {
        _passed += FrameTime.Delta;
        _zone.Material!.SetFloat("_Fill", MathOperations.Clamp01(_passed / Warning));
        if (_passed < Warning)
            return;

        Battle.Effects.Explosion.Show(Transform.Position + new Vector3(0f, 0.5f, 0f), Quaternion.Identity);
        // A pause of up to half a second; the circle has moved by then, but its fill stays clamped
        // at zero.
        _passed = -_chance.Next(0f, 0.5f);
        Aim();
    }

    private void Aim()
    {
        // Spots lie in a ring around the focus, stretched sideways: a reach of 9 is up to 11.7 in
        // x.
        var (turn, reach) = (_chance.Next(0f, MathF.Tau), _chance.Next(3f, 9f));
        Transform.Position = new Vector3(Battle.Focus.x + MathF.Sin(turn) * reach * 1.3f, 0f, Battle.Focus.y + MathF.Cos(turn) * reach);
    }
}
