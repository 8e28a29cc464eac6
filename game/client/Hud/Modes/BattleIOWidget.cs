using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Time;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>The wave mode's read-out of wave, time, enemies left, kills and gold, with its wave messages.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleIOWidget : HudWindow
{
    public required CounterLabel Wave;
    public required CounterLabel BotsLeft;
    public required CounterLabel Kills;
    public required CounterLabel Gold;
    public required ClockLabel Time;
    public required CanvasGroup Message;
    public required Text LabelMessage;

    private readonly Stopwatch _timer = new();
    private NetworkEventObserver<BattleIOWaveEvent>? _waveObserver;

    public int GetBotsLeft() => BattleVehicles.CountAlive(static vehicle => vehicle.Owner?.GetOpponent()?.IsBot == true);

    public void UpdateWave(int wave) => Wave.Show(wave);

    public override void OnShow(IWindowArgs? args)
    {
        _timer.Start();
        UpdateWave(Math.Max(1, Battle.RoundScoreController.Wave));
    }

    protected override void OnEnabled() => _waveObserver = new NetworkEventObserver<BattleIOWaveEvent>(OnWave);

    protected override void OnDisabled() => _waveObserver?.Unsubscribe();

    protected override void OnUpdate()
    {
        var score = Battle.RoundScoreController;
        Gold.Show(score.RoundGold);
        Kills.Show(score.HeroScore);
        BotsLeft.Show(GetBotsLeft());
        Time.Show(_timer.ElapsedMilliseconds / 1000);
    }

    private void OnWave(BattleIOWaveEvent e)
    {
        var (wave, isEnd, isStart) = (e.WaveIndex.Value, e.IsWaveEnd.IsInitialized, e.IsWaveStart.IsInitialized);
        var lastTutorialWave = GameConfigStorage.ConfigModel.BattleIO.TutorialWaves;
        var isPastTutorial = (isEnd && wave >= lastTutorialWave) || (isStart && wave > lastTutorialWave);
        if (isPastTutorial && Battle.GameMode == GameMode.BattleIOTutorial)
            return;

        UpdateWave(wave);
        if (isEnd)
            Announce("[ui_battle_io_hint_wave_end]", Theme.Gain, Sounds.Clips.UIWaveEnd);

        if (isStart)
            Announce("[ui_battle_io_hint_wave_start]", Theme.OwnVehicle, Sounds.Clips.BattleStarted);
    }

    private void Announce(string key, Color color, AudioClipInfo? sound)
    {
        (LabelMessage.Value, LabelMessage.Color) = (Localization.Get(key), color);
        Message.Announce(startScale: 1.6f, holdSeconds: 2f, fadeOutSeconds: 0.3f);
        Sounds.Play(sound);
    }
}
