using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>Runs its handlers when it is tapped.</summary>
public class Button : Control, IPointerClick
{
    /// <summary>In the order in which they were added.</summary>
    public event Action? Clicked;

    /// <summary>The picture of the button itself.</summary>
    public Image? TargetImage { get; set; }

    /// <summary>Runs the handlers as a tap would, and nothing else of it: no sound, no pointer.</summary>
    public void Click() => Clicked?.Invoke();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable)
            Click();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TargetImage ??= Get<Image>();
    }
}
