using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Toolkit.Layouts;

namespace Grimtread.Client.Hud.Emojis;

/// <summary>Builds the emoji picker and the bubble over a vehicle.</summary>
internal static class EmojiTemplates
{
    private const int CellCount = 6;
    private const float ButtonSize = 88f;
    private const float CellSize = 92f;

    public static void Register()
    {
        ObjectTemplates.Register<EmojiWidget>(Picker);
        ObjectTemplates.Register<EmojiPlayerWidget>(Bubble);
    }

    private static SceneObject Picker()
    {
        var root = UIKit.Layer(nameof(EmojiWidget));
        var place = UIFactory.Box(root, "place").At(Alignment.BottomRight, -24f, 270f, ButtonSize, ButtonSize);
        var arc = UIKit.Group(place, "picker").Hidden();
        var cells = Enumerable.Range(0, CellCount).Select(_ => Cell(arc)).ToArray();
        arc.Object.Add(new RadialLayout { StartAngle = 88f, LayoutAngle = 118f, MinRadius = 226f });

        var button = UIFactory.Art(place, "disc").Filling().Rect;
        button.Object.Add(new JoystickIgnoreUIComponent { BlockedSide = JoystickIgnoreUIComponent.Side.Right });
        var sound = root.AddBattleAudio();
        var chatButton = button.Object.Add(new EmojiChatButton
        {
            Picker = arc.Object, Sound = sound,
            Icon = HudParts.Art(button, "emoji-like").Filling(14f),
            CancelIcon = HudParts.Art(button, "close", Theme.Enemy).Filling(24f).Hidden().Object,
            RecallCover = HudParts.Art(button, "hud-disc", Theme.PanelDeep.WithAlpha(0.75f)).Filling().Hidden(),
        });
        chatButton.RecallCover.Fill = ImageFill.Radial;
        return root.AsWindow(new EmojiWidget { ChatButton = chatButton, Cells = cells, Sound = sound });
    }

    private static EmojiWidgetCell Cell(RectTransform arc)
    {
        var background = HudParts.Art(arc, "stick-knob").At(0f, 0f, CellSize, CellSize);
        var icon = HudParts.Art(background.Rect, "emoji-like").Filling(14f);
        return background.Object.Add(new EmojiWidgetCell { Background = background, Icon = icon });
    }

    private static SceneObject Bubble()
    {
        var root = HudParts.Element(nameof(EmojiPlayerWidget), 200f, 200f);
        var bubble = UIFactory.Box(root, "bubble").At(140f, 100f, 92f, 92f).Hidden();
        var tail = HudParts.Art(bubble, "hud-pointer", Theme.TextStrong).At(-34f, -34f, 40f, 36f);
        tail.Transform.LocalEulerAngles = new Vector3(0f, 0f, -45f);
        HudParts.Art(bubble, "hud-disc", Theme.TextStrong).Filling();
        return root.Object.Add(new EmojiPlayerWidget
        {
            Height = OverheadTemplates.TrackedHeight,
            Group = root.AddGroup(), Bubble = bubble.Object, Bounce = root.Object.Add(new BounceScaleAnimation()),
            Icon = HudParts.Art(bubble, "emoji-like").Filling(15f),
        }).Object;
    }
}
