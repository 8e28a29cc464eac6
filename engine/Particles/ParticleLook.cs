namespace Vek.Engine.Particles;

/// <summary>The orientation of a particle's quad.</summary>
public enum ParticleLook
{
    /// <summary>A billboard that faces the camera.</summary>
    Facing,

    /// <summary>Stretched along its velocity.</summary>
    Stretched,

    /// <summary>Flat on the ground.</summary>
    Lying,
}
