/*
 * Measures the time since the last input against two limits from the game config: one opens a
 * warning, the other stops the connection. The stopwatch is also the on/off state: Activate starts
 * it, Deactivate resets it, and OnUpdate does nothing while it stands still. Round events and the
 * creation or destruction of the hero's vehicle switch between the two, and UpdateInput starts the
 * count anew.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Cloud.Client;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Time;
using Vek.Engine.Objects;
using Vek.Network;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Warns and then disconnects an idle player, in the game modes that allow it. Time spent dead doesn't count.</summary>
public sealed class InactiveInputTracker : Component, IInactiveInputTracker
{
    /// <summary>Decides whether a game mode is tracked at all.</summary>
    public Predicate<GameMode> IsTrackedMode = GameModeExtension.IsSuitableForKickForInactivity;

    private readonly Stopwatch _idleTime = new();
    private readonly CleanableKeeper _observers = new();

    /// <summary>
    /// Starts the count at once if the battle is already being fought, without waiting for a round
    /// event.
    /// </summary>
    public void Setup(BattleSession battle)
    {
        if (battle.RoundState == RoundState.Battle)
            Activate();
    }

    public void UpdateInput()
    {
        HideWarning();
        // Only a running count is restarted, so input made while dead or in an untracked mode
        // doesn't switch tracking on.
        if (_idleTime.IsRunning)
            _idleTime.Restart();
    }

    public void Activate()
    {
        // The mode is checked only here. In an untracked mode the stopwatch never starts, which
        // keeps OnUpdate idle.
        if (IsTrackedMode(MatchMakingScenario.Instance.CurrentGameMode))
            _idleTime.Restart();
    }

    public void Deactivate()
    {
        _idleTime.Reset();
        HideWarning();
    }

    public void KickForInactivity()
    {
        // Stops the count first, so the next update doesn't disconnect again.
        Deactivate();
        CloudEngine.Instance.StopConnection(DisconnectCode.InactiveTimeout);
    }

    protected override void OnEnabled()
    {
        _observers.Add(new EventObserver<RoundEvent>(OnRound));
        _observers.Add(new EventObserver<CharacterCreatedEvent>(OnCharacterCreated));
        _observers.Add(new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyed));
    }

    protected override void OnDisabled() => _observers.Cleanup();

    protected override void OnUpdate()
    {
        if (!_idleTime.IsRunning)
            return;

        var gameplay = GameConfigStorage.ConfigModel.Gameplay;
        var seconds = _idleTime.Elapsed.TotalSeconds;
        // With limits of, say, 30 and 60 seconds, 60 meets both, so the kick is tested first. The
        // window check avoids reopening the warning each frame.
        if (seconds >= gameplay.InaсtiveKickTimeout)
            KickForInactivity();
        else if (seconds >= gameplay.InaсtiveWarningTimeout && !UIManager.Instance.IsWindowOpened<InactiveWarningWidget>())
            UIManager.Instance.Show<InactiveWarningWidget>();
    }

    private static void HideWarning()
    {
        if (UIManager.Instance.IsWindowOpened<InactiveWarningWidget>())
            UIManager.Instance.DirectlyHide<InactiveWarningWidget>();
    }

    private void OnRound(RoundEvent e)
    {
        if (e.RoundState == RoundState.Battle)
            Activate();
        else if (e.RoundState > RoundState.Battle)
            Deactivate();
    }

    private void OnCharacterCreated(CharacterCreatedEvent e)
    {
        // A count already started, for example by the round event, keeps its time.
        if (!_idleTime.IsRunning && e.Character.IsHeroVehicle())
            Activate();
    }

    private void OnCharacterDestroyed(CharacterDestroyedEvent e)
    {
        if (e.Character.IsHeroVehicle())
            Deactivate();
    }
}
