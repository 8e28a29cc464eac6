/*
 * Stores each given value straight into the particle system or its emitter, replacing the previous
 * one without checking it.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Particles;

namespace Vek.Toolkit.Effects;

/// <summary>Setters for the particle parameters that battle effects change at run time.</summary>
public static class ParticleSystemExtentions
{
    /// <summary>
    /// Min and max are passed on unchecked and unswapped, so their order is the caller's
    /// responsibility.
    /// </summary>
    public static void SetStartSpeed(this ParticleSystem p, float min, float max) => p.StartSpeed = new(min, max);

    public static void SetStartLifetime(this ParticleSystem p, float min, float max) => p.StartLifetime = new(min, max);

    /// <summary>
    /// The shape setters write to the emitter, not to the system itself.
    /// </summary>
    public static void SetShapeScale(this ParticleSystem p, Vector3 value) => p.Emitter.Scale = value;

    public static void SetShapePosition(this ParticleSystem p, Vector3 value) => p.Emitter.Position = value;

    public static void SetShapeAngle(this ParticleSystem p, float value) => p.Emitter.Angle = value;

    public static void SetEmissionRateOverTime(this ParticleSystem p, float value) => p.Rate = value;

    public static void SetMainColor(this ParticleSystem p, Color value) => p.StartColor = value;
}
