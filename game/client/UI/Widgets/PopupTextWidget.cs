/*
 * Shows one floating text and destroys its own object once the fade ends, or when the object is
 * disabled with a routine still set. Build makes the object with a hidden label,
 * SetTrackSceneObject places it, and Animate starts the routine that reveals the label. That
 * routine moves the label within the root, so the root can follow its target independently, which
 * it does only when UpdatePosition is called.
 */
using System.Collections;
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Core.Scheduling;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Widgets;

/// <summary>A floating text that pops, rises and fades, and then destroys its object.</summary>
public sealed class PopupTextWidget : Component, IPoolable
{
    private Routine? _routine;
    private Transform? _trackingObject;

    public enum VisualizationType
    {
        White = 0,
        Red = 1,
        Green = 2,
        Orange = 3,
    }

    public enum AnimationType
    {
        Regular = 0,
        Right = 1,
    }

    public required Text Label { get; init; }

    public static SceneObject Build()
    {
        var root = SceneObject.Create<RectTransform>("popup text");
        var label = UIFactory.Title(root.Transform, "", Theme.Large).Outlined().Hidden();
        return root.Add(new PopupTextWidget { Label = label }).Object;
    }

    public void Animate(string text, VisualizationType visualizationType, AnimationType animationType)
    {
        Label.Value = text;
        Label.Color = visualizationType switch
        {
            VisualizationType.White => Theme.TextStrong,
            VisualizationType.Red => Theme.Enemy,
            VisualizationType.Green => Theme.Gain,
            VisualizationType.Orange => Theme.Legendary,
            _ => throw new ArgumentOutOfRangeException(nameof(visualizationType), visualizationType, null),
        };
        if (!Enum.IsDefined(animationType))
            throw new ArgumentOutOfRangeException(nameof(animationType), animationType, null);

        // Stops the earlier run, which would otherwise move the same label and destroy the object
        // before the new text has finished.
        _routine?.Stop();
        _routine = StartRoutine(PopAndFade());
    }

    public void SetTrackSceneObject(Transform target)
    {
        _trackingObject = target;
        UpdatePosition();
    }

    public void UpdatePosition()
    {
        if (_trackingObject.Exists())
            Transform.Position = _trackingObject.Position;
    }

    public void Reset()
    {
        _routine?.Stop();
        // OnDisabled destroys the object only while this field is set, so clearing it lets the
        // object survive being disabled after a reset.
        _routine = null;
        Label.Object.SetActive(false);
    }

    public void Enable() => Label.IsEnabled = true;

    public void Disable() => Label.IsEnabled = false;

    public void Destroy() => Reset();

    protected override void OnDisabled()
    {
        _trackingObject = null;
        if (_routine != null)
            Object.Destroy();
    }

    private IEnumerator PopAndFade()
    {
        // Drawn once per run and used by both phases, so the fade starts where the pop ended: at
        // (x, 95).
        var x = Random.Instance.Range(-10f, 10f);
        Label.Object.SetActive(true);
        yield return EasedRoutine.Run(1.4f, EaseType.EaseOutBounce, f =>
        {
            Label.Transform.LocalScale = Vector3.One * (1.4f * f);
            Label.Transform.LocalPosition = new Vector3(f * x, 60f + 35f * f, 0f);
        });
        yield return Wait.Seconds(0.1f);
        yield return EasedRoutine.Run(1.6f, EaseType.EaseInBack, f =>
        {
            // EaseInBack dips below zero at first; the clamp keeps the label from sinking under 95
            // and its alpha from exceeding 1.
            f = MathOperations.Clamp01(f);
            Label.Transform.LocalPosition = new Vector3(x, 95f + 10f * f, 0f);
            Label.Alpha = 1f - f;
        });
        Object.Destroy();
    }
}
