using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>The info message of the battle scene.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleInfoWindow : InfoWindow;
