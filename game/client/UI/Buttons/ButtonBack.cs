using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Buttons;

/// <summary>A silent button that closes the top window of the stack.</summary>
public sealed class ButtonBack : ButtonWidget
{
    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        UIManager.Instance.Hide();
    }

    protected override void PlayClickSound()
    {
    }
}
