using Vek.Engine.Drawing;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>The content of an <see cref="InfoWindow"/>: a standard message, or any key or text.</summary>
public sealed class InfoWindowArgs : IWindowArgs
{
    public InfoWindowArgs(InfoWindow.Type type, Color? textColor = null) => (Type, TextColor) = (type, textColor ?? Color.White);

    public InfoWindowArgs(string specificLabel, Color? textColor = null)
        : this(InfoWindow.Type.None, textColor) => SpecificLabel = specificLabel;

    public InfoWindow.Type Type { get; }

    /// <summary>The key or text that is shown when <see cref="Type"/> is <see cref="InfoWindow.Type.None"/>.</summary>
    public string SpecificLabel { get; } = "";

    public Color TextColor { get; }

    public float StaySeconds { get; init; } = 2f;
}
