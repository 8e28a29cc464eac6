namespace Vek.Engine.Particles;

/// <summary>How a particle faces the eye.</summary>
public enum ParticleLook
{
    /// <summary>Turned to the eye.</summary>
    Facing,

    /// <summary>Drawn out along its flight.</summary>
    Stretched,

    /// <summary>Flat on the ground.</summary>
    Lying,
}
