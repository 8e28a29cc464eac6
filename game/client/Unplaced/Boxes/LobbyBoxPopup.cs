/*
 * Creates a hidden panel with a wrapped label; Show fills in the localized text and reveals it,
 * and the update loop hides it again.
 */
using Grimtread.Client.UI;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>A hint about reward boxes, which any press dismisses.</summary>
public sealed class LobbyBoxPopup : Component
{
    public required Text Label { get; init; }

    public static LobbyBoxPopup Create(Transform parent)
    {
        var panel = UIKit.Decor(parent, "panel").Hidden();
        return panel.Object.Add(new LobbyBoxPopup { Label = UIKit.Label(panel.Transform, "").Wrapped().Filling(16f) });
    }

    public void Show(string key, int maxValue)
    {
        Label.Value = Localization.Get(key, maxValue);
        Object.SetActive(true);
    }

    protected override void OnUpdate()
    {
        // The pattern looks at the first touch only and fails on an empty list, so frames without
        // touches leave the panel open.
        if (Touches.All is [{ Phase: TouchPhase.Began }, ..])
            Object.SetActive(false);
    }
}
