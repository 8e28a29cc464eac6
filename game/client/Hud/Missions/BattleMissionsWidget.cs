using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Lobby.Missions;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Missions;
using Grimtread.Model.Missions;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Missions;

/// <summary>A tray of the player's daily missions with live counters. Holding the tray opens the full cards.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleMissionsWidget : Window
{
    /// <summary>The tray's visible content; inactive while there are no missions.</summary>
    public required SceneObject Content;

    public required Transform TrayContainer;
    public required Transform FullContainer;
    public required BattleMissionTrayHandler TrayHandler;

    private readonly List<MissionCardBase> _cards = [];
    private readonly CleanableKeeper _observers = new();

    public override void OnShow(IWindowArgs? args)
    {
        if (RejoinManager.Instance.IsRejoin)
            TryInitMissions();
    }

    public void TryInitMissions() => ShowMissions(MissionManager.Instance.DailyBattleMissions);

    /// <summary>Creates the cards. Does nothing when there are no missions or the cards exist already.</summary>
    public void ShowMissions(IReadOnlyList<Mission> missions)
    {
        if (_cards.Count > 0 || missions.Count == 0)
            return;

        Content.SetActive(true);
        foreach (var mission in missions)
        {
            AddCard<MissionBattleCardTray>(TrayContainer, mission);
            AddCard<BattleMissionItem>(FullContainer, mission);
        }

        TrayHandler.Configurate([.. _cards.OfType<MissionBattleCardTray>()]);
    }

    protected override void OnCreated()
    {
        _observers.Add(new EventObserver<RoundEvent>(OnRound));
        _observers.Add(new EventObserver<MissionProgressUpdateEvent>(OnProgress));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _observers.Cleanup();
    }

    private void AddCard<T>(Transform container, Mission mission) where T : MissionCardBase
    {
        var card = ObjectTemplates.Create<T>(container)!;
        card.SetMission(mission);
        _cards.Add(card);
    }

    private void OnRound(RoundEvent e)
    {
        if (e.RoundState == RoundState.Battle)
            TryInitMissions();
    }

    private void OnProgress(MissionProgressUpdateEvent e)
    {
        foreach (var mission in e.Missions)
        {
            foreach (var card in _cards.Where(card => card.CurMission?.MissionId == mission.MissionId))
                card.UpdateCounter(mission.Counter);
        }
    }
}
