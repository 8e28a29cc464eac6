using System.Collections;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>A short message that pops up, drifts upwards and shrinks away. A new message replaces the current one.</summary>
public abstract class InfoWindow : Window
{
    private const float ShowSeconds = 0.3f;
    private const float HideSeconds = 0.4f;

    private Routine? _animation;

    public enum Type
    {
        None = -1,
        NotEnoughCards = 0,
        NotEnoughCoins = 1,
        NotEnoughTokens = 2,
        BoxIsUnavailable = 3,
        AimingAttack = 7,
        AutoAttack = 8,
        AbilityAiming = 9,
        AbilityTarget = 10,
        AbilityUse = 11,
        BaseDestroy = 12,
        TooHeavy = 13,
        NotEnoughTrophies = 14,
        NotEnougGold = 15,
    }

    /// <summary>Whether a message is being shown.</summary>
    public static bool IsOpen => HasMessage<BattleInfoWindow>() || HasMessage<LobbyInfoWindow>();

    public RectTransform Container { get; set; } = null!;

    public Text Text { get; set; } = null!;

    /// <summary>Closes whichever info window is open.</summary>
    public static void ForceHide()
    {
        if (UIManager.Instance.IsWindowOpened<BattleInfoWindow>())
            UIManager.Instance.DirectlyHide<BattleInfoWindow>();
        if (UIManager.Instance.IsWindowOpened<LobbyInfoWindow>())
            UIManager.Instance.DirectlyHide<LobbyInfoWindow>();
    }

    public static string GetTypeKey(InfoWindowArgs args) => args.Type switch
    {
        Type.None => args.SpecificLabel,
        Type.NotEnoughCards => "[ui_global_info_message_not_enough_cards]",
        Type.NotEnoughCoins => "[ui_global_info_message_not_enough_coins]",
        Type.NotEnoughTokens => "[ui_global_info_message_not_enough_tokens]",
        Type.BoxIsUnavailable => "[ui_global_info_message_box_is_unavailable]",
        Type.AimingAttack => "[ui_global_info_message_tutorial_aiming_attack]",
        Type.AutoAttack => "[ui_global_info_message_tutorial_auto_attack]",
        Type.AbilityAiming => "[ui_global_info_message_tutorial_ability_aiming]",
        Type.AbilityTarget => "[ui_global_info_message_tutorial_ability_target]",
        Type.AbilityUse => "[ui_global_info_message_tutorial_ability_use]",
        Type.BaseDestroy => "[ui_global_info_message_tutorial_base_destroy]",
        Type.TooHeavy => "[ui_global_info_message_too_heavy]",
        Type.NotEnoughTrophies => "[ui_global_info_message_not_enough_trophies]",
        Type.NotEnougGold => "[ui_global_info_message_not_enough_gold]",
        _ => "",
    };

    public static SceneObject Build<T>() where T : InfoWindow, new()
    {
        var root = UIKit.Layer("info");
        var container = UIKit.Decor(root, "pill").At(Alignment.Center, 0f, 0f, 0f, 84f).Rect;
        container.Object.Add(new HorizontalLayout
        {
            Padding = new Padding(48f, 48f, 0f, 0f), ChildAlignment = Alignment.Center, ControlsChildWidth = true,
        });
        container.Object.Add(new ContentFitter { FitsWidth = true });
        var text = UIFactory.Label(container, "", 36f);
        return root.Object.Add(new T { Container = container, Text = text, CoroutineAnimation = false }).Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
        var message = (InfoWindowArgs)args!;
        Text.Value = Localization.ForDevice(GetTypeKey(message));
        Text.Color = message.TextColor;
        _animation?.Stop();
        _animation = StartRoutine(Animate(message.StaySeconds));
        Transform.SetAsLastSibling();
    }

    public override void OnHide() => Container.LocalScale = Vector3.Zero;

    protected override void OnEnabled() => Container.LocalScale = Vector3.Zero;

    private IEnumerator Animate(float staySeconds)
    {
        yield return EasedRoutine.Run(ShowSeconds, EaseType.EaseInOutSine, f => Pose(f, 200f + 100f * f));
        yield return EasedRoutine.Run(staySeconds, EaseType.EaseInOutSine, f => Pose(1f, 300f + 100f * f));
        yield return EasedRoutine.Run(HideSeconds, EaseType.EaseInOutSine, f => Pose(1f - f, 400f + 100f * f));
    }

    // The window itself stays open, but empty, when its message has gone.
    private static bool HasMessage<T>() where T : InfoWindow =>
        UIManager.Instance.IsWindowOpened<T>() && UIManager.Instance.GetWindow<T>()!._animation is { IsDone: false };

    private void Pose(float scale, float height)
    {
        Container.LocalScale = Vector3.One * scale;
        Container.LocalPosition = new Vector3(0f, height, 0f);
    }
}
