/*
 * Takes the counts of two teams from a network event observed from OnCreate to OnDestroy. Each
 * event replaces both counts, so nothing is added up here. OnStop closes two windows but leaves
 * the counts and the observer as they are.
 */
using Grimtread.Client.Hud.Status;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Messages;
using Vek.Network.Client;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Keeps how many control points each team holds.</summary>
public sealed class ControlPointGameModeController : IGameModeController
{
    private NetworkEventObserver<CapturedControlPointEvent>? _capturedObserver;
    private byte _team1Count;
    private byte _team2Count;

    public int TotalCapturePointCount { get; set; }

    /// <summary>
    /// An index other than 1, even 0, gives the second team's count.
    /// </summary>
    public byte GetCapturedPointCount(byte teamIndex) => teamIndex == 1 ? _team1Count : _team2Count;

    public void OnCreate() => _capturedObserver = new NetworkEventObserver<CapturedControlPointEvent>(OnCaptured);

    public void OnStop()
    {
        InfoWindow.ForceHide();
        BattleMessageWindow.ForceHide();
    }

    public void OnDestroy() => _capturedObserver?.Unsubscribe();

    private void OnCaptured(CapturedControlPointEvent e) =>
        (_team1Count, _team2Count) = (e.CapturedPointsCountTeam1.Value, e.CapturedPointsCountTeam2.Value);
}
