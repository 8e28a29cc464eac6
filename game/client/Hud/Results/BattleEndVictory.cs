using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Model.Battle;
using Grimtread.Model.Play;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>The round-end sequence of a victory or a draw: title, score, fanfare and ribbon.</summary>
public class BattleEndVictory : BattleEndWidgetItem
{
    private const string KeyRound = "[ui_window_battle_end_title_round]";
    private const string KeyTime = "[ui_window_battle_end_title_time]";

    public CanvasGroup Glow = null!;
    public Transform Ribbon = null!;
    public Transform RibbonTitle = null!;
    public Transform Score = null!;
    public Text LabelTitle = null!;
    public Text LabelDescription = null!;
    public Text LabelAllyScore = null!;
    public Text LabelEnemyScore = null!;
    public ParticleSystem[] Confetti = [];

    private Vector2 _titlePosition;

    protected virtual AudioClipInfo? Fanfare => Sounds.Clips.WinFanfare;

    public override void Reset()
    {
        base.Reset();
        Glow.Alpha = 0f;
        LabelTitle.Rect.AnchoredPosition = _titlePosition;
        Ribbon.LocalScale = new Vector3(0f, 1f, 1f);
        RibbonTitle.LocalScale = Score.LocalScale = LabelTitle.Rect.LocalScale = LabelDescription.Rect.LocalScale = Vector3.Zero;
        LabelAllyScore.Value = LabelEnemyScore.Value = "";
    }

    public override Tween Show(BattleEndWidgetArgs end)
    {
        var sequence = ShowTitle(end.IsTimeOut ? KeyTime : KeyRound);
        if (end.ShowBattleScore)
        {
            LabelDescription.Value = Describe(end);
            sequence.Append(LabelDescription.Rect.ScaleIn(0.3f)).Append(Score.ScaleIn(0.3f)).Append(() => CountScores(end));
        }

        return ShowRibbon(sequence.Gap(0.9f)).Gap(2f).Append(Group.Fade(0f, FadeSeconds));
    }

    /// <summary>Starts a short sequence without score and ribbon, and returns it. The title takes the ribbon's place in the glow.</summary>
    public Tween ShowSimple()
    {
        LabelTitle.Rect.Position = Ribbon.Position;
        return ShowTitle(KeyRound).Append(Celebrate).Gap(1.5f).Append(Group.Fade(0f, FadeSeconds));
    }

    protected override void OnCreated() => _titlePosition = LabelTitle.Rect.AnchoredPosition;

    private static string Describe(BattleEndWidgetArgs end)
    {
        var result = end.ResultType switch
        {
            BattleResultType.Victory => "win",
            BattleResultType.Defeat => "lose",
            BattleResultType.Draw => "draw",
            _ => null,
        };
        var suffix = end.GameMode.IsSectorMode() ? "" : "_tdm";
        return result == null ? "" : Localization.Get($"[ui_window_battle_end_description_{result}{suffix}]");
    }

    private Sequence ShowTitle(string key)
    {
        LabelTitle.Value = Localization.Get(key);
        return new Sequence(this)
            .Append(Group.Fade(1f, FadeSeconds))
            .Append(Glow.Fade(1f, 0.3f))
            .Join(LabelTitle.Rect.ScaleIn(0.4f).Delay(0.1f))
            .Gap(0.2f);
    }

    private Sequence ShowRibbon(Sequence sequence) =>
        sequence.Append(Celebrate).Append(Ribbon.ScaleIn(0.4f)).Append(RibbonTitle.ScaleIn(0.2f));

    private void Celebrate()
    {
        Sounds.Play(Fanfare);
        Array.ForEach(Confetti, static confetti => confetti.Play());
    }

    private void CountScores(BattleEndWidgetArgs end)
    {
        LabelAllyScore.TweenCounter(0, Shown(end.AllyScore), 1f);
        LabelEnemyScore.TweenCounter(0, Shown(end.EnemyScore), 1f);

        int Shown(int score) => end.GameMode.IsSectorMode() ? HudText.Percent(score, PlayConfigStorage.PlayConfig.Mode.ScoreForWin) : score;
    }
}
