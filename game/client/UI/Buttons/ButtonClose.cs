using Grimtread.Client.Platform.Audio;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Buttons;

/// <summary>A button that plays the close sound and hides the window that contains it.</summary>
public sealed class ButtonClose : ButtonWidget
{
    /// <summary>Whether the button only plays the sound and leaves the window open.</summary>
    public bool SkipDefaultBehaviour { get; set; }

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        if (!SkipDefaultBehaviour && Object.InParents<Window>() is { } window)
            UIManager.Instance.DirectlyHide(window);
    }

    protected override void PlayClickSound() => Sounds.CloseClick();
}
