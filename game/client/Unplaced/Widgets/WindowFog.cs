using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Marks the parent object for a window's fog, the overlay that dims the screen behind it.</summary>
public sealed class WindowFogSpawner : Component;

/// <summary>Marks a window's fog, the overlay that dims the screen behind it.</summary>
public sealed class WindowFogWidget : Component;
