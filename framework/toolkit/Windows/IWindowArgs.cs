namespace Vek.Toolkit.Windows;

/// <summary>Marks what a window is opened with.</summary>
public interface IWindowArgs;
