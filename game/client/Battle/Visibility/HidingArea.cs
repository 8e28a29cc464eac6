using System.Collections;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Rules;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.Visibility;

/// <summary>A forest or a smoke cloud that hides the characters inside it, and turns see-through while the hero is one of them.</summary>
public sealed class HidingArea : Component
{
    private static readonly ValueName Opacity = "_Opacity";

    public Type HidingAreaType;

    /// <summary>The transform whose children mark the corners of the outline, in order.</summary>
    public Transform? ShapeParent;

    /// <summary>The parent of the renderers that fade while the hero is inside.</summary>
    public Transform? RenderersParent;

    private readonly EventObserver<RoundEvent> _roundObserver = new();
    private readonly List<Material> _materials = [];
    private Routine? _transparencyRoutine;

    public enum Type
    {
        Forest = 0,
        Smoke = 1,
    }

    public IReadOnlyList<Vector2> ShapeVertices => Shape?.Vertices ?? [];

    /// <summary>The outline on the battle plane; null before the first frame or <see cref="UpdateShape"/>.</summary>
    public Polygon? Shape { get; private set; }

    public bool Contains(Vector2 point) => Shape != null && Shape.Contains(point);

    public void UpdateShape()
    {
        if (ShapeParent == null)
            Log.Error("Shape parent is not assigned!");
        else
            Shape = new Polygon([.. ShapeParent.Children.Select(corner => corner.Position.ToVector2())]);
    }

    public void UpdateRenderers()
    {
        _materials.Clear();
        if (RenderersParent == null)
        {
            Log.Error("Renderers parent is not assigned!");
            return;
        }

        foreach (var renderer in RenderersParent.Object.AllInChildren<Renderer>())
        {
            if (renderer.Material is { } material)
                _materials.Add(material);
            else
                Log.Error($"null material at {Transform.Parent?.Object.Name} - {Object.Name}");
        }
    }

    public void SetTransparency(bool active)
    {
        var config = GameConfigStorage.ConfigModel.HidingArea;
        var target = active ? config.HidingAreaTransparency : 1;
        _transparencyRoutine?.Stop();
        if (IsOn && _materials.Count > 0)
            _transparencyRoutine = StartRoutine(Fade(_materials[0].GetFloat(Opacity), target, config.VisibilityDelay));
        else
            SetOpacity(target);
    }

    protected override void OnStarted()
    {
        UpdateShape();
        UpdateRenderers();
    }

    protected override void OnEnabled()
    {
        _roundObserver.Subscribe(OnRound);
        new HidingAreaEvent(this, HidingAreaEvent.StatusType.Enabled).Launch();
    }

    protected override void OnDisabled()
    {
        _roundObserver.Unsubscribe();
        new HidingAreaEvent(this, HidingAreaEvent.StatusType.Disabled).Launch();
    }

    // The map is loaded before the visibility controller exists, so forests announce themselves again.
    private void OnRound(RoundEvent e)
    {
        if (e.RoundState == RoundState.Battle)
            new HidingAreaEvent(this, HidingAreaEvent.StatusType.Enabled).Launch();
    }

    private IEnumerator Fade(float start, float target, float duration)
    {
        for (var time = 0f; time < duration; time += FrameTime.Delta)
        {
            SetOpacity(MathOperations.Lerp(start, target, time / duration));
            yield return null;
        }

        SetOpacity(target);
    }

    private void SetOpacity(float opacity)
    {
        foreach (var material in _materials)
            material.SetFloat(Opacity, opacity);
    }
}
