using Grimtread.Client.Session.Scenes;
using Vek.Cloud.Client;
using Vek.Cloud.Client.LobbyServer;
using Vek.Core.Scheduling;
using Vek.Core.Time;

namespace Grimtread.Client.Social;

/// <summary>
/// Tracks whether a social service of the lobby server can be reached. It becomes unavailable with every connection problem, and is asked
/// again every 2 seconds while the player is in the lobby.
/// </summary>
internal sealed class ServiceAvailability
{
    private const long CheckPeriodMs = 2_000;

    private readonly Stopwatch _sinceCheck = Stopwatch.StartNew();
    private readonly Action _check;

    /// <param name="check">Sends the request whose response reports the availability.</param>
    public ServiceAvailability(Action check)
    {
        _check = check;
        var events = CloudEngine.Instance.Events;
        events.OnServerError += _ => Lose();
        events.OnLobbyServerDisconnected += _ => Lose();
        events.OnGameServerDisconnected += _ => Lose();
        _ = new TimingUpdate(OnUpdate, instantStart: true);
    }

    public event Action<bool>? Changed;

    /// <summary>Raised on every server error and disconnection, also while the service is already unavailable.</summary>
    public event Action? ConnectionLost;

    public bool IsAvailable { get; private set; }

    public void Set(bool isAvailable)
    {
        if (isAvailable == IsAvailable)
            return;

        IsAvailable = isAvailable;
        Changed?.Invoke(isAvailable);
    }

    private void Lose()
    {
        ConnectionLost?.Invoke();
        Set(false);
    }

    private void OnUpdate(int deltaTimeInMs)
    {
        if (IsAvailable || _sinceCheck.ElapsedMilliseconds <= CheckPeriodMs || !LobbyServerManager.Instance.IsAuthorized
            || SceneContext.Instance?.ActiveSceneName != SceneName.LobbyScene)
        {
            return;
        }

        _sinceCheck.Restart();
        _check();
    }
}
