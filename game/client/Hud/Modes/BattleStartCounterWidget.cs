using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>
/// Shows the start label and the mode's objective; the battle starts when it has closed. It ignores its arguments' timer.
/// </summary>
[Window(WindowItemType.Widget)]
public sealed class BattleStartCounterWidget : Window
{
    private const float CloseDelay = 0.75f;

    private static readonly Vector3 Flat = new(1f, 0f, 1f);

    public required RectTransform Band;
    public required CanvasGroup Caption;
    public required Text LabelObjective;

    public override void OnShow(IWindowArgs? args)
    {
        Tween.Kill(this);
        LabelObjective.Value = GetObjective(((BattleStartCounterWidgetArgs)args!).GameMode);
        Band.LocalScale = Flat;
        Caption.Alpha = 0f;
        Caption.Transform.LocalScale = Vector3.One * 1.5f;
        new Sequence(this)
            .Append(Band.TweenScale(1f, 0.3f).Ease(Ease.InOutSine))
            .Append(static () => Sounds.Play(Sounds.Clips.BattleStarted))
            .Append(Caption.TweenAlpha(1f, 0.2f))
            .Join(Caption.Transform.TweenScale(1f, 0.2f))
            .Gap(CloseDelay)
            .Append(Caption.TweenAlpha(0f, 0.1f))
            .Join(Band.TweenScale(Flat, 0.2f))
            .OnComplete(UIManager.Instance.DirectlyHide<BattleStartCounterWidget>);
    }

    private static string GetObjective(GameMode mode) => mode switch
    {
        GameMode.TeamDeathmatch =>
            Localization.Get("[ui_battle_objective_kills]", GameConfigStorage.ConfigModel.TeamDeathmatch.KillsRequired),
        _ when mode.IsSectorMode() => Localization.Get("[ui_battle_objective_sectors]"),
        _ when mode.IsWaveMode() => Localization.Get("[ui_battle_objective_waves]"),
        _ when mode.IsRoyalMode() => Localization.Get("[ui_battle_objective_royal]"),
        _ => GameModeTexts.Title(mode),
    };
}
