using Grimtread.Client.Hud.Effects;
using Grimtread.Client.UI;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Input;
using Vek.Engine.Particles;
using Vek.Engine.UI;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>Announces the hero's first blood, multi-kills and revenge kills. A weaker banner never interrupts a stronger one.</summary>
[Window(WindowItemType.Widget)]
public sealed class KillStreakWidget : Window
{
    private const int MaxNamedStreak = 7;
    private const int NoBanner = -1;
    private const float DisappearDelay = 1.4f;

    private static readonly StreakInfo[] Streaks =
    [
        new(Priority: 1, KillRateType.FirstBlood, 0, int.MaxValue, Theme.Enemy, "skull"),
        new(Priority: 1, KillRateType.Revenge, 0, int.MaxValue, Theme.Epic, "crosshair"),
        new(Priority: 0, KillRateType.MultiKill, 1, 1, Theme.TextStrong, Icon: null),
        new(Priority: 2, KillRateType.MultiKill, 2, 3, Theme.OwnVehicle, "skull"),
        new(Priority: 3, KillRateType.MultiKill, 4, int.MaxValue, Theme.Legendary, "star"),
    ];

    public required CanvasGroup Banner;
    public required Text Label;
    public required Image Background;
    public required Image[] Icons;
    public required ParticleSystem Sparks;

    private NetworkEventObserver<KillRateEvent>? _killRateObserver;
    private Tween? _animation;
    private int _currentPriority = NoBanner;
    private int _testCount = 1;

    public static string GetLabel(KillRateType type, int kills)
    {
        switch (type)
        {
            case KillRateType.Revenge:
                return "[ui_battle_kill_revenge]";
            case KillRateType.FirstBlood:
                return "[ui_battle_first_blood]";
            case KillRateType.MultiKill when kills == 1:
                return "[ui_battle_single_kill_1]";
            case KillRateType.MultiKill when kills > 1:
                return $"[ui_battle_kill_streak_{Math.Min(kills, MaxNamedStreak)}]";
            default:
                Log.Error($"Label for streak {type} count {kills} not found");
                return "";
        }
    }

    public override void OnShow(IWindowArgs? args)
    {
    }

    public void Announce(KillRateType type, int kills)
    {
        var streak = Array.Find(Streaks, info => info.Type == type && kills >= info.MinKills && kills <= info.MaxKills) ?? Streaks[^1];
        if (streak.Priority < _currentPriority)
            return;

        _currentPriority = streak.Priority;
        Label.Value = Localization.Get(GetLabel(type, kills));
        ShowLook(streak);
        _animation?.Kill();
        Banner.Alpha = 0f;
        Banner.Transform.LocalScale = Vector3.One * 1.8f;
        _animation = new Sequence(this)
            .Append(Banner.TweenAlpha(1f, 0.12f))
            .Join(Banner.Transform.ScaleIn(0.3f))
            .Gap(DisappearDelay)
            .Append(() => _currentPriority = NoBanner)
            .Append(Banner.TweenAlpha(0f, 0.25f));
    }

    protected override void OnEnabled() => _killRateObserver = new NetworkEventObserver<KillRateEvent>(OnKillRate);

    protected override void OnDisabled() => _killRateObserver?.Unsubscribe();

    protected override void OnUpdate()
    {
        if (DeveloperKeys.WasPressed(Key.T))
            Announce(KillRateType.MultiKill, _testCount++);
    }

    private void OnKillRate(KillRateEvent e) => Announce(e.Type.Value, e.KillsCount.Value);

    private void ShowLook(StreakInfo streak)
    {
        Label.Color = Sparks.StartColor = streak.Color;
        Background.Color = Color.Lerp(Theme.PanelDeep, streak.Color, 0.15f).WithAlpha(0.8f);
        var iconDistance = Math.Min(Label.PreferredSize.x, Label.Rect.Width) / 2f + 56f;
        for (var i = 0; i < Icons.Length; i++)
        {
            Icons[i].Object.SetActive(streak.Icon != null);
            Icons[i].Sprite = streak.Icon == null ? null : Sprite.Load(streak.Icon);
            Icons[i].Color = streak.Color;
            Icons[i].Rect.AnchoredPosition = new Vector2(i == 0 ? -iconDistance : iconDistance, 0f);
        }

        if (streak.Icon != null)
            Sparks.Play();
    }

    private sealed record StreakInfo(int Priority, KillRateType Type, int MinKills, int MaxKills, Color Color, string? Icon);
}
