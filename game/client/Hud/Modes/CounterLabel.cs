using Grimtread.Client.Hud.Effects;
using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Modes;

/// <summary>A number on the HUD that pulses when it changes. Cheap to set every frame.</summary>
public sealed class CounterLabel : Component
{
    public required Text Label;

    /// <summary>The key of a text with one placeholder for the number, or null for the plain number.</summary>
    public string? FormatKey;

    private int? _value;

    /// <returns>Whether the value changed.</returns>
    public bool Show(int value)
    {
        if (value == _value)
            return false;

        _value = value;
        Label.Value = FormatKey == null ? HudText.Number(value) : Localization.Get(FormatKey, value);
        Transform.Pulse();
        return true;
    }
}
