using System.Collections;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>
/// Fades a lobby model and cross-fades its skin. It writes to each renderer's own copy of the material, which is destroyed with the
/// renderer.
/// </summary>
public sealed class LobbyVehicleVisual : Component
{
    private const float SkinChangeSeconds = 0.9f;
    private const int BelowFloorQueue = 1900;

    private static readonly ValueName ShaderIdAlpha = "_Alpha";
    private static readonly ValueName ShaderIdTrackAlpha = "_Transparency";
    private static readonly ValueName ShaderIdTransition = "_TransitionFactor";
    private static readonly ValueName ShaderIdTransitionTexture = "_TransitionMainTex";

    private byte _currentSkinId;
    private float _opacity = 1f;
    private Routine? _skinChange;
    private Routine? _fade;

    /// <summary>The parent of all meshes.</summary>
    public required SceneObject Body { get; init; }

    /// <summary>The parts that wear the skin.</summary>
    public required List<Renderer> Renderers { get; init; }

    /// <summary>The parts that only fade, such as tracks.</summary>
    public List<Renderer> ExtraRenderers { get; init; } = [];

    public required GroundShadow Shadow { get; init; }

    public IReadOnlyList<Texture> SkinTextures { get; set; } = [];

    /// <summary>Whether this is a placeholder model without skins, which silently ignores skin changes.</summary>
    public bool IsDummy { get; init; }

    public bool NeedChangeSkin => Renderers.Count > 0;

    public float Opacity
    {
        get => _opacity;
        set
        {
            _opacity = value;
            SetFloat(Renderers, ShaderIdAlpha, value);
            SetFloat(ExtraRenderers, ShaderIdTrackAlpha, value);
        }
    }

    public bool EnableShadow
    {
        get => Shadow.IsEnabled;
        set => Shadow.IsEnabled = value;
    }

    public void ChangeSkin(byte skinId)
    {
        if (!NeedChangeSkin || IsDummy)
            return;

        if (skinId >= SkinTextures.Count)
        {
            Log.Error("lobby vehicle skin changer :: invalid skin id");
            return;
        }

        if (skinId == _currentSkinId)
            return;

        SetTextures(SkinTextures[_currentSkinId], SkinTextures[skinId]);
        _currentSkinId = skinId;
        _skinChange?.Stop();
        _skinChange = StartRoutine(
            EasedRoutine.Run(SkinChangeSeconds, EaseType.EaseOutSine, blend => SetFloat(Renderers, ShaderIdTransition, blend)));
    }

    /// <summary>Shows the model at full opacity at once, ending any fade.</summary>
    public void Appear()
    {
        _fade?.Stop();
        (EnableShadow, Opacity) = (true, 1f);
    }

    public void FadeIn(float seconds) => Fade(hasShadow: true, EasedRoutine.Run(seconds, EaseType.EaseInSine, f => Opacity = f));

    public void FadeOut(float seconds) => Fade(hasShadow: false, EasedRoutine.Run(seconds, EaseType.EaseOutSine, f => Opacity = 1f - f));

    /// <summary>Adds an upside-down copy, which shows through the polished turntable.</summary>
    public void AddReflection()
    {
        var originals = Body.AllInChildren<Renderer>();
        var reflection = Body.Copy(Transform);
        reflection.Transform.LocalScale *= new Vector3(1f, -1f, 1f);
        foreach (var part in reflection.AllInChildren<Transform>()) // a parent's scale doesn't mirror the tilt of a gun
        {
            var rotation = part.LocalRotation;
            part.LocalRotation = new Quaternion(-rotation.x, rotation.y, -rotation.z, rotation.w);
        }

        foreach (var (original, copy) in originals.Zip(reflection.AllInChildren<Renderer>()))
        {
            copy.Material!.Queue = BelowFloorQueue;
            (Renderers.Contains(original) ? Renderers : ExtraRenderers).Add(copy);
        }

        OnCreated();
    }

    protected override void OnCreated()
    {
        if (SkinTextures.Count > 0)
            SetTextures(SkinTextures[_currentSkinId], SkinTextures[_currentSkinId]);
    }

    private static void SetFloat(List<Renderer> renderers, ValueName name, float value)
    {
        foreach (var renderer in renderers)
            renderer.Material!.SetFloat(name, value);
    }

    private void SetTextures(Texture from, Texture to)
    {
        foreach (var renderer in Renderers)
        {
            renderer.Material!.MainTexture = from;
            renderer.Material.SetTexture(ShaderIdTransitionTexture, to);
        }
    }

    private void Fade(bool hasShadow, IEnumerator fade)
    {
        EnableShadow = hasShadow;
        _fade?.Stop();
        _fade = StartRoutine(fade);
    }
}
