using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

/// <summary>An empty widget in which to try out elements.</summary>
[Window(WindowItemType.Widget)]
public sealed class TestDeveloperWindow : Window
{
    public static SceneObject Build() => UIKit.Layer("developer").Object.Add(new TestDeveloperWindow()).Object;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
