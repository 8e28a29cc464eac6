using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Hud.Emojis;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud;

/// <summary>Builds the HUD widgets that are part of the battle scene; the rest are windows that the battle opens.</summary>
public static class BattleHud
{
    /// <summary>Creates the battle's canvas. Windows open on it, in front of these widgets.</summary>
    public static Canvas Build()
    {
        var canvas = UIKit.CreateCanvas();
        ObjectTemplates.Create(nameof(BattleHud), canvas.Transform);
        return canvas;
    }

    internal static SceneObject BuildWidgets()
    {
        var root = UIKit.Layer(nameof(BattleHud));
        var overheads = UIKit.Group(root, "overheads");
        var container = overheads.Object.Add(new HudContainerWidget { Group = overheads.AddGroup() });
        UIKit.Group(root, "emojis").Object.Add(new EmojiHudContainer());
        var numbers = UIKit.Group(root, "damage").Object.Add(new DamageContainerWidget());
        overheads.Object.Add(new HudStacker { Container = container, Numbers = numbers });
        var darkRed = Color.Lerp(Theme.Enemy * Theme.Enemy, Theme.PanelDeep, 0.35f);
        root.Object.Add(new VignetteWidget { Container = Vignette(root, darkRed.WithAlpha(0.4f)).AddGroup(0f) });
        root.Object.Add(new FullscreenBattleWidget { Flash = Vignette(root, Theme.Enemy) });
        ModeTemplates.Timer(root);
        return root.Object;
    }

    private static Image Vignette(RectTransform root, Color color) => HudParts.Art(root, "hud-vignette", color).Filling();
}
