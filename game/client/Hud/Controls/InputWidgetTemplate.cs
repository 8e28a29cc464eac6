/*
 * Assembles the battle controls as a tree of objects: the move stick in a left panel, the fire
 * stick and the ability button in a right one. Stick and Ability both get the working joystick
 * from HeldStick and add the look that is seen while it isn't held. Build then connects the
 * sticks, hints, inactivity tracker and mouse and keys input through one JoystickContainer. Parts
 * meant for one kind of input device go under ForTouch or ForMouse, where an InputDeviceSwitch
 * shows or hides them.
 */
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Builds the battle's controls: two sticks, the ability button and their gesture hints.</summary>
internal static class InputWidgetTemplate
{
    private const float RingSize = 260f;
    private const float KnobSize = 120f;
    private const float ButtonSize = 148f;

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(InputWidget));
        var left = Panel(root, SetCanvasBounds.Apply.MoveRight);
        var right = Panel(root, SetCanvasBounds.Apply.MoveLeft);
        // The place is a point of zero size, 270 from the left and 240 from the bottom. The stick,
        // its resting look and its hint are laid out around it.
        var move = Stick(UIFactory.Box(left, "move").At(Alignment.BottomLeft, 270f, 240f, 0f, 0f), "move", Theme.TextStrong);
        (move.ScreenSide, move.FitsScreen, move.Sensitivity, move.DeathArea) = (Joystick.Side.Left, true, 0.8f, 0.12f);
        var fire = Stick(UIFactory.Box(right, "fire").At(Alignment.BottomRight, -410f, 240f, 0f, 0f), "crosshair", Theme.OwnVehicle);
        (fire.ScreenSide, fire.Sensitivity) = (Joystick.Side.Right, 0.55f);
        var abilityPlace = UIFactory.Box(right, "ability").At(Alignment.BottomRight, -140f, 160f, 0f, 0f);
        var (indicator, button) = Ability(abilityPlace);
        var ability = indicator.Joystick;

        var container = root.Object.Add(new JoystickContainer
        {
            JoystickMove = move, JoystickFire = fire, JoystickAbility = ability,
            JoystickMoveAnchor = move.Anchor.Object, JoystickFireAnchor = fire.Anchor.Object, JoystickAbilityAnchor = ability.Anchor.Object,
            MoveHint = KeysHint(move.Transform.Parent!),
            FireHint = MouseHint(fire.Transform.Parent!, "mouse-left", Vector2.Zero),
            AbilityHint = MouseHint(abilityPlace, "mouse-right", new Vector2(-30f, 200f)),
            AbilityButtonImage = button,
            AbilityButtonPulse = ability.Anchor.Object.Add(new LoopingPulse()),
            InactiveInputTracker = root.Object.Add(new InactiveInputTracker()),
            MouseAndKeys = root.Object.Add(
                new MouseAndKeysInput { MoveStick = move, FireStick = fire, AbilityStick = ability, IsEnabled = false }),
        });
        // InputWidget.OnShow gets this component without a null check, so it has to be added to
        // the window's object.
        root.Object.Add(new TutorialJoystick { Sticks = container });
        return root.AsWindow(new InputWidget { JoystickContainer = container });
    }

    private static RectTransform Panel(RectTransform root, SetCanvasBounds.Apply shift)
    {
        var panel = UIKit.Group(root, "panel");
        panel.Object.Add(new SetCanvasBounds { ApplyType = shift });
        return panel;
    }

    /// <summary>
    /// Draws the stick twice: the working one, whose ring and knob start hidden, and a paler copy
    /// that marks its place at rest. The copy is under ForTouch, so it isn't seen with mouse and
    /// keys.
    /// </summary>
    private static Joystick Stick(RectTransform place, string icon, Color color)
    {
        var anchor = UIFactory.Box(place, "anchor");
        var joystick = HeldStick(place, anchor, icon, color);
        // As a child of the anchor, the resting look moves along whenever the anchor is moved.
        var resting = ForTouch(anchor);
        RingAndKnob(resting, icon, color.WithAlpha(0.7f));
        place.Object.Add(new JoystickDummy { Joystick = joystick, Look = resting.AddGroup() });
        return joystick;
    }

    private static Joystick HeldStick(RectTransform place, RectTransform anchor, string icon, Color color)
    {
        var holder = UIFactory.Box(place, "joystick");
        var (ring, knob) = RingAndKnob(holder, icon, color);
        return holder.Object.Add(new Joystick { Anchor = anchor, Ring = ring.Hidden(), Knob = knob.Hidden() });
    }

    /// <summary>
    /// Ring and knob are siblings, so either can move without the other. The icon belongs to the
    /// knob and travels with it.
    /// </summary>
    private static (RectTransform Ring, RectTransform Knob) RingAndKnob(RectTransform parent, string icon, Color color)
    {
        var ring = HudParts.Art(parent, "stick-ring", color).At(0f, 0f, RingSize, RingSize);
        var knob = HudParts.Art(parent, "stick-knob", color).At(0f, 0f, KnobSize, KnobSize);
        UIFactory.Icon(knob.Rect, icon, Theme.PanelDeep, 64f);
        return (ring.Rect, knob.Rect);
    }

    private static (AbilityIndicator Indicator, Image Button) Ability(RectTransform place)
    {
        var anchor = UIFactory.Box(place, "anchor").At(0f, 0f, ButtonSize, ButtonSize);
        // The negative margin lets the glow reach out beyond the button, which would otherwise
        // cover it.
        var ready = HudParts.Art(anchor, "hud-glow", Theme.OwnVehicle).Filling(-56f);
        ready.Object.Add(new LoopingPulse()).IsPulsing = true;
        var button = HudParts.Art(anchor, "stick-knob", Theme.OwnVehicle).Filling(3f);
        UIFactory.Icon(button.Rect, "bolt", Theme.TextOnBright, 88f);

        // Covers the button while the ability charges. AbilityIndicator.ShowReady switches this
        // group off once the ability is ready, which uncovers the button.
        var charging = HudParts.Art(anchor, "disc").Filling();
        HudParts.Art(charging.Rect, "ring", Theme.PanelDeep).Filling(4f);
        var fill = ChargeRing(charging.Rect, Theme.TextStrong);
        // Both rings have the same place and size. The glow trails the fill, so newly gained
        // charge shows in the fill's colour until the glow catches up.
        var glow = ChargeRing(charging.Rect, Theme.OwnVehicle);
        UIFactory.Icon(charging.Rect, "bolt", Theme.TextQuiet, 72f);
        KeyCaption(ForMouse(anchor));

        // One touch area does two jobs: it blocks the right side, which the fire stick uses, and
        // it activates the ability stick. AbilityIndicator.OnCreated sets its size from the game
        // config.
        var area = UIFactory.Box(ForTouch(anchor), "ignore-touch").Object.Add(new TouchArea());
        area.Object.Add(new JoystickIgnoreUIComponent { BlockedSide = JoystickIgnoreUIComponent.Side.Right });
        var joystick = HeldStick(place, anchor, "bolt", Theme.OwnVehicle);
        (joystick.ScreenSide, joystick.JoystickType) = (Joystick.Side.Button, InputController.JoystickType.Static);
        (joystick.Activator, joystick.Sensitivity) = (area.Object.Add(new JoystickButtonActivator()), 0.9f);

        // Sits on the place and not on the joystick's object, because ShowReady deactivates that
        // object and the indicator must keep updating to turn it on again.
        var indicator = place.Object.Add(new AbilityIndicator
        {
            Joystick = joystick, ChargingLook = charging.Object, ReadyHint = ready.Object, Fill = fill, Glow = glow,
            IgnoreTouchArea = area.Rect, Sound = place.AddBattleAudio(),
        });
        return (indicator, button);
    }

    private static Image ChargeRing(RectTransform disc, Color color)
    {
        var ring = HudParts.Art(disc, "ring", color).Filling(4f);
        // Radial filling turns FillAmount into an arc, so a charge of 0.25 shows a quarter of the
        // ring.
        ring.Fill = ImageFill.Radial;
        return ring;
    }

    private static void KeyCaption(RectTransform button)
    {
        var caption = HudParts.Art(button, "strip").At(Alignment.Bottom, 0f, -64f, 196f, 52f).Rect;
        var mouse = HudParts.Art(caption, "mouse").At(-68f, 0f, 28f, 40f);
        HudParts.Art(mouse.Rect, "mouse-right", Theme.OwnVehicle).Filling();
        KeyCap(caption, Localization.Get("[ui_key_space]"), 20f).At(21f, 0f, 132f, 38f);
    }

    /// <summary>
    /// The array order is the order in which GestureHint lights the keys, one per cycle: W, A, S,
    /// D. MouseBody stays null, which halves the hint's period from 1.6 to 0.8 seconds.
    /// </summary>
    private static GestureHint KeysHint(Transform place)
    {
        var (hint, desk) = Hint(place, Vector2.Zero);
        (string Key, float X, float Y)[] keys = [("W", 0f, 40f), ("A", -80f, -40f), ("S", 0f, -40f), ("D", 80f, -40f)];
        hint.Highlights = [.. keys.Select(key => KeyCap(desk, key.Key, Theme.Medium).At(key.X, key.Y, 74f, 74f))];
        return hint;
    }

    /// <summary>
    /// The offset moves the mouse and the label but not the finger. For the ability it is (-30,
    /// 200), which puts the label at x -30 and y 200 + 170 = 370. With a single highlight, the same
    /// button lights up in every cycle.
    /// </summary>
    private static GestureHint MouseHint(Transform place, string buttonArt, Vector2 deskOffset)
    {
        var (hint, desk) = Hint(place, deskOffset);
        desk.AnchoredPosition = deskOffset;
        hint.MouseBody = HudParts.Art(desk, "mouse").At(0f, 0f, 98f, 140f).Rect;
        hint.Highlights = [HudParts.Art(hint.MouseBody, buttonArt).Filling()];
        return hint;
    }

    /// <summary>
    /// Highlights starts empty, and the caller fills it in. The label is hidden and lies outside
    /// the content, so GestureHint.Show alone doesn't reveal it.
    /// </summary>
    private static (GestureHint Hint, RectTransform Desk) Hint(Transform place, Vector2 labelOffset)
    {
        var root = UIFactory.Box(place, "hint");
        var content = UIKit.Group(root, "content").Hidden();
        var finger = UIFactory.Box(ForTouch(content), "finger");
        HudParts.Art(finger, "finger").At(14f, -58f, 104f, 130f);
        var label = HudParts.Label(root, "", 28f).OverScene().At(labelOffset.x, labelOffset.y + 170f, 320f, 80f).Hidden();
        label.IsWrapped = true;
        var hint = root.Object.Add(new GestureHint { Content = content.Object, Label = label, Finger = finger, Highlights = [] });
        return (hint, ForMouse(content));
    }

    private static Image KeyCap(Transform parent, string caption, float fontSize)
    {
        var cap = HudParts.Art(parent, "key-cap", Theme.TextStrong);
        HudParts.Title(cap.Rect, caption, fontSize, Theme.PanelDeep).Rect.Stretch(8f, 6f, 8f, 0f);
        return cap;
    }

    private static RectTransform ForTouch(Transform parent) => DevicePart(parent, isForMouseAndKeys: false);

    private static RectTransform ForMouse(Transform parent) => DevicePart(parent, isForMouseAndKeys: true);

    /// <summary>
    /// The switch disables only the group's canvas and leaves the object active. Its OnUpdate
    /// therefore goes on running and can show the part again when the player changes device.
    /// </summary>
    private static RectTransform DevicePart(Transform parent, bool isForMouseAndKeys)
    {
        var part = UIKit.Group(parent, isForMouseAndKeys ? "mouse-and-keys" : "touch");
        part.Object.Add(new InputDeviceSwitch { Part = part.Object.Add(new Canvas()), IsForMouseAndKeys = isForMouseAndKeys });
        return part;
    }
}
