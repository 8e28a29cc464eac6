namespace Vek.Toolkit.Windows;

/// <summary>Declares whether a window class is a full window, a popup or a widget. Required on every window class.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WindowAttribute(Window.WindowItemType itemType) : Attribute
{
    public Window.WindowItemType ItemType { get; } = itemType;
}
