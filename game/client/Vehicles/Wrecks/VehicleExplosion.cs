using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Physics;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Wrecks;

/// <summary>The root of a wreck: throws its loose pieces apart and plays the death sound.</summary>
public sealed class VehicleExplosion : Explosion
{
    private static readonly Vector3[] Offsets = [new(1f, 0f, 1f), new(-1f, 0f, -1f), new(1f, 0f, -1f), new(-1f, 0f, 1f)];

    public LoosePiece[] Pieces = [];

    /// <summary>The hull, which is also the centre of the explosion.</summary>
    public RigidBody Hull = null!;

    public AudioSource DeathAudioSource = null!;
    public float ForceMin = 2000f;
    public float ForceMax = 2500f;
    public float Radius = 6f;
    public float UpwardsModifier = 3f;

    private (Vector3 Position, Quaternion Rotation)[] _restPoses = [];

    /// <summary>Passes the dying vehicle's velocity on to the hull.</summary>
    public void Setup(Vector3 velocity) => Hull.Velocity = velocity;

    protected override void OnCreated() =>
        _restPoses = [.. Pieces.Select(piece => (piece.Transform.LocalPosition, piece.Transform.LocalRotation))];

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hull.Transform.LocalPosition = Vector3.Zero;
        Hull.Transform.LocalRotation = Quaternion.Identity;
        Hull.Object.SetActive(true); // a wreck that was crushed between two vehicles switched its hull off
        var force = Random.Instance.Range(ForceMin, ForceMax);
        var center = Hull.Transform.Position + Offsets[Random.Instance.Range(0, Offsets.Length)];
        foreach (var piece in Pieces)
            piece.Explode(force, center, Radius, UpwardsModifier);

        DeathAudioSource.PlayVaried(AudioClipsSettings.Instance!.VehicleDeathSound);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        for (var i = 0; i < Pieces.Length; i++)
        {
            Pieces[i].Sleep();
            (Pieces[i].Transform.LocalPosition, Pieces[i].Transform.LocalRotation) = _restPoses[i];
        }
    }
}
