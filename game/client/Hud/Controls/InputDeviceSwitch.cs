using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Shows its part of the canvas only for one kind of input device. A hidden part also ignores the pointer.</summary>
public sealed class InputDeviceSwitch : Component
{
    public required Canvas Part;
    public bool IsForMouseAndKeys;

    protected override void OnEnabled() => OnUpdate();

    protected override void OnUpdate() => Part.IsEnabled = LastInput.IsMouseOrKeys == IsForMouseAndKeys;
}
