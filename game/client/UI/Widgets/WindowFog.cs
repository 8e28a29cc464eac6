using Vek.Engine.Objects;

namespace Grimtread.Client.UI.Widgets;

/// <summary>Marks the object below which a window's fog is placed.</summary>
public sealed class WindowFogSpawner : Component;

/// <summary>Marks a window's fog.</summary>
public sealed class WindowFogWidget : Component;
