using System.Diagnostics.CodeAnalysis;
using Grimtread.Client.UI.Layout;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.UI.Effects;

/// <summary>Pulses a bright copy of an image over it.</summary>
public sealed class ImageHighlightBehaviour : Component
{
    private const float Brightness = 0.35f;

    private Image? _overlay;
    private Tween? _highlightSequence;

    /// <summary>The image to highlight; defaults to the one on the same object.</summary>
    public Image? Target { get; set; }

    /// <summary>Whether the overlay is a child of this object rather than its sibling.</summary>
    public bool IsRoot { get; init; } = true;

    /// <summary>Whether the overlay is drawn below its siblings rather than above them.</summary>
    public bool IsFirst { get; init; }

    public bool IsAutoPlay { get; init; }

    public bool IsPlaying { get; private set; }

    /// <summary>Creates the overlay, once.</summary>
    [MemberNotNull(nameof(_overlay))]
    public void Setup()
    {
        if (_overlay != null)
            return;

        Target ??= Get<Image>();
        _overlay = UIFactory.Box(IsRoot ? Transform : Transform.Parent!, "_highlight").Object.Add(new Image
        {
            Sprite = Target?.Sprite, KeepsProportions = Target?.KeepsProportions ?? false, Highlight = Brightness, Alpha = 0f,
            CatchesPointer = false,
        });
        _overlay.Object.Add(new LayoutElement { IsIgnored = true });
        if (IsFirst)
            _overlay.Transform.SetAsFirstSibling();
    }

    public void Play()
    {
        Reset();
        ReDraw();
        IsPlaying = true;
        _highlightSequence = Pulses.Glow(_overlay);
    }

    [MemberNotNull(nameof(_overlay))]
    public void Reset()
    {
        Setup();
        IsPlaying = false;
        _highlightSequence?.Kill();
        _overlay.Alpha = 0f;
    }

    /// <summary>Fits the overlay to the target.</summary>
    public void ReDraw()
    {
        Setup();
        var target = (RectTransform)(Target?.Transform ?? Transform);
        _overlay.Rect.AlighnWithCenterOf(target);
        _overlay.Rect.Size = target.Size;
        if (!IsRoot)
            _overlay.Transform.LocalScale = target.LocalScale;
    }

    protected override void OnCreated()
    {
        Setup();
        if (IsAutoPlay)
            Play();
    }

    protected override void OnUpdate()
    {
        if (IsPlaying)
            ReDraw();
    }

    protected override void OnDisabled() => Reset();
}
