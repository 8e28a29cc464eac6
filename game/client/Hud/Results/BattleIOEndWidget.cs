using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>Ends a wave battle: counts up waves and kills, then waits for its continue button.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleIOEndWidget : Window
{
    public required CanvasGroup Group;
    public required CanvasGroup Glow;
    public required Transform Ribbon;
    public required Transform RibbonTitle;
    public required Transform WavesBlock;
    public required Transform KillsBlock;
    public required Text LabelWaves;
    public required Text LabelKills;
    public required Text LabelKiller;
    public required Button ButtonContinue;

    public override void OnShow(IWindowArgs? args)
    {
        (var waves, var kills, LabelKiller.Value) = (BattleIOEndWidgetArgs)args!;
        Tween.Kill(this);
        Group.Alpha = Glow.Alpha = 0f;
        Ribbon.LocalScale = new Vector3(0f, 1f, 1f);
        RibbonTitle.LocalScale = ButtonContinue.Rect.LocalScale = Vector3.Zero;
        ButtonContinue.Object.SetActive(false);
        new Sequence(this)
            .Append(Group.Fade(1f, 0.2f))
            .Append(static () => Sounds.Play(Sounds.Clips.WinFanfare))
            .Append(Ribbon.ScaleIn(0.4f))
            .Append(RibbonTitle.ScaleIn(0.2f))
            .Join(Glow.Fade(1f, 0.3f))
            .Gap(0.4f)
            .Append(CountUp(WavesBlock, LabelWaves, "[ui_battle_io_end_waves]", waves))
            .Append(CountUp(KillsBlock, LabelKills, "[ui_battle_io_end_kills]", kills))
            .Gap(0.2f)
            .Append(() => ButtonContinue.Object.SetActive(true))
            .Append(ButtonContinue.Rect.ScaleIn(0.2f));
    }

    protected override void OnCreated() => ButtonContinue.Clicked += UIManager.Instance.DirectlyHide<BattleIOEndWidget>;

    private Sequence CountUp(Transform block, Text label, string key, int value)
    {
        block.LocalScale = Vector3.Zero;
        label.Value = Localization.Get(key, 0);
        return new Sequence(this).Append(block.ScaleIn(0.3f)).Append(label.TweenCounter(0, value, 0.8f, Localization.Get(key)));
    }
}
