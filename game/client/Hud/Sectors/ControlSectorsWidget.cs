using System.Collections;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Minimap;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Vek.Core.Time;
using Vek.Engine.Animation;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Simulation.Owners;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>The HUD of the control-sectors mode. It also counts down the latest respawn of the hero's team.</summary>
[Window(WindowItemType.Widget)]
public sealed class ControlSectorsWidget : HudWindow
{
    private const float AppearSeconds = 0.4f;

    public required MinimapContainer Minimap;
    public required ControlSectorsPointContainer Points;
    public required ControlSectorsScoreWidget Score;
    public required Text RespawnTimer;
    public required CanvasGroup Vignette;

    private NetworkEventObserver<CharacterSpawnEvent>? _spawnObserver;
    private Routine? _countdown;

    public RectTransform? MinimapRoot => Minimap.MinimapRoot;

    private static bool IsRoundEnded =>
        UIManager.Instance.IsWindowOpened<BattleRoyalDefeatWindow>() || UIManager.Instance.IsWindowOpened<BattleResultWindow>();

    public override void OnShow(IWindowArgs? args)
    {
        Minimap.Setup(Battle);
        Points.Setup(Battle.ControlPointsRegistry);
        Score.Setup(Battle);
    }

    /// <param name="timestamp">Global time of the respawn in milliseconds.</param>
    /// <param name="isHero">The hero's own respawn also darkens the edges of the screen.</param>
    public void SetRespawnTimer(long timestamp, bool isHero)
    {
        _countdown?.Stop();
        Tween.Kill(Vignette);
        Vignette.Alpha = 0f;
        if (isHero)
            Vignette.TweenAlpha(1f, AppearSeconds);

        _countdown = StartRoutine(CountDown(timestamp));
    }

    protected override void OnEnabled()
    {
        _spawnObserver = new NetworkEventObserver<CharacterSpawnEvent>(OnCharacterSpawn);
        Vignette.Alpha = 0f;
        RespawnTimer.Value = "";
        foreach (var owner in OwnerManager.Instance.Owners)
        {
            var timestamp = SpawnHistoryManager.Instance.GetSpawnTimeStampByOwnerId(owner.OwnerId);
            if (IsOnHeroTeam(owner) && !OwnerManager.Instance.IsHeroOwner(owner) && timestamp > TimeInfo.GlobalTimestamp)
                SetRespawnTimer(timestamp, isHero: false);
        }
    }

    protected override void OnDisabled() => _spawnObserver?.Unsubscribe();

    private static bool IsOnHeroTeam(Owner owner) => owner.TeamIndex == LocalPlayer.Current.TeamIndex;

    private void OnCharacterSpawn(CharacterSpawnEvent e)
    {
        if (Battle.TeamMode == TeamMode.Single || IsRoundEnded
            || OwnerManager.Instance.GetOwner(e.CharacterOwnerId.Value) is not { } owner || !IsOnHeroTeam(owner))
            return;

        var timestamp = e.SpawnTimestamp.IsInitialized ? e.SpawnTimestamp.Value : TimeInfo.GlobalTimestamp;
        SetRespawnTimer(timestamp, OwnerManager.Instance.IsHeroOwner(owner));
    }

    private IEnumerator CountDown(long timestamp)
    {
        var shown = 0;
        while (HudText.SecondsUntil(timestamp) is > 0 and var seconds && !IsRoundEnded)
        {
            if (seconds != shown)
                RespawnTimer.Value = Localization.Get("[ui_battle_window_hero_time_left_info]", shown = seconds);

            yield return null;
        }

        RespawnTimer.Value = "";
        Vignette.TweenAlpha(0f, AppearSeconds);
    }
}
