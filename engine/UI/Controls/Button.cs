using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>A control that raises <see cref="Clicked"/> when it is clicked or tapped.</summary>
public class Button : Control, IPointerClick
{
    public event Action? Clicked;

    /// <summary>The button's own image; by default the one on the same object.</summary>
    public Image? TargetImage { get; set; }

    /// <summary>Raises <see cref="Clicked"/> without a pointer event or a sound.</summary>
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
