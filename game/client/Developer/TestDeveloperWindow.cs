using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Network.Client;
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
