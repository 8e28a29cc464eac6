using Grimtread.Client.Platform.Audio;
using Vek.Core.Logging;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Client.UI.Buttons;

/// <summary>A button that plays the click sound, also when it is not interactable.</summary>
public class ButtonWidget : Button
{
    /// <summary>Raised when a pointer that pressed the interactable button is released, wherever it is by then.</summary>
    public event Action? PointerUp;

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (IsOn && IsInteractable)
            PointerUp?.Invoke();
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        PlayClickSound();
    }

    protected virtual void PlayClickSound()
    {
        if (!AudioAmbientPlayer.IsInstantiated)
            Log.Error("AudioAmbientPlayer.Instance is null");
        Sounds.Click();
    }
}
