namespace Vek.Toolkit.Windows;

/// <summary>Says how a window class takes part in the interface. Every window class carries one.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WindowAttribute(Window.WindowItemType itemType) : Attribute
{
    public Window.WindowItemType ItemType { get; } = itemType;
}
