/*
 * Shows and hides the object held in GlowObject by setting it active or inactive; CurGlowTag is
 * only stored here and affects neither call.
 */
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Switches a glow object on and off.</summary>
public sealed class UIGlowWidget : Component
{
    public enum GlowTag
    {
        Undefined = 0,
        Silver = 1,
        SilverBig = 2,
    }

    public GlowTag CurGlowTag { get; init; }

    public required SceneObject GlowObject { get; init; }

    public void Activate() => GlowObject.SetActive(true);

    public void Disable() => GlowObject.SetActive(false);
}
