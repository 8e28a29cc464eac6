namespace Vek.Toolkit.Windows;

/// <summary>Marker for the arguments that a window is opened with.</summary>
public interface IWindowArgs;
