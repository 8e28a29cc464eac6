/*
 * Keeps one gold counter in step with LobbyData.Gold. Build creates the counter, sets its currency
 * and makes its icon the target of the coin bursts. Enabling first catches up with the current
 * amount and then subscribes to changes; disabling unsubscribes, so changes made meanwhile are
 * picked up at the next enabling.
 */
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

/// <summary>The gold counter in the upper right corner of all lobby screens.</summary>
[Window(WindowItemType.Widget)]
public sealed class ResourcesGroupWidget : Window
{
    private const int TestGain = 100;

    private bool _isInitialized;
    private int _test;

    public required ResourceWidget SecondaryResourceWidget { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("resources");
        var counter = ResourceWidget.Create(root, "coin").At(Alignment.TopRight, -40f, -34f, 276f, 84f);
        // Set before the widget is first enabled, since the counter would otherwise read and write
        // the Primary amount.
        counter.Configurate(ResourceWidget.Type.Secondaty);
        ResourceAnimation.Create(root, counter.ImageIcon.Rect);
        return root.Object.Add(new ResourcesGroupWidget { SecondaryResourceWidget = counter, CoroutineAnimation = false }).Object;
    }

    public override void OnShow(IWindowArgs? args) => Transform.SetAsLastSibling();

    /// <inheritdoc cref="ResourceWidget.SetGoldOutputAnchor"/>
    public void SetGoldOutputAnchor(RectTransform sourceAnchor, Vector3 direction, float force, int max) =>
        SecondaryResourceWidget.SetGoldOutputAnchor(sourceAnchor, direction, force, max);

    protected override void OnEnabled()
    {
        // The amount last shown isn't passed on, so prev is 0: an unchanged amount appears at
        // once, a changed positive one is treated as a gain.
        if (_isInitialized)
            SecondaryResourceWidget.OnChangeAnimate(LobbyData.Gold.Value, 0);
        else
            SecondaryResourceWidget.OnChange(LobbyData.Gold.Value);
        _isInitialized = true;
        LobbyData.Gold.OnChange += SecondaryResourceWidget.OnChangeAnimate;
    }

    protected override void OnDisabled() => LobbyData.Gold.OnChange -= SecondaryResourceWidget.OnChangeAnimate;

    protected override void OnUpdate()
    {
        if (!DeveloperKeys.WasPressed(Key.G))
            return;

        SecondaryResourceWidget.OnChangeAnimate(_test + TestGain, _test);
        // Successive presses go 0 to 100, then 100 to 200. They change the counter's shared
        // amount, not the profile.
        _test += TestGain;
    }
}
