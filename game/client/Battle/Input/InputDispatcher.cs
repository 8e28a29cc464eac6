using Grimtread.Client.Battle.Lifecycle;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Battle.Input;

/// <summary>
/// Collects the movement of every character that this client drives and sends it at the end of the frame. A network server ticks at half
/// the usual frame rate, so the reports of two frames share a request.
/// </summary>
public sealed class InputDispatcher : ILifecycleListener
{
    /// <summary>Milliseconds since the last request after which the next one isn't held back: one and a half frames.</summary>
    private const int MinInterval = 25;

    /// <summary>The number of reports with which a request isn't held back, so that it stays far below the size of a datagram.</summary>
    private const int MaxHeldReports = 4;

    private readonly List<(int CharacterId, CharacterMovementData MovementData)> _queue = [];
    private CharacterBatchMovementRequest? _request;
    private TimingLateUpdate? _lateUpdate;
    private int _sinceSent = MinInterval;

    private static bool IsOffline => NetworkEngine.Instance.ConnectionConfig?.Protocol == ConnectionProtocol.Offline;

    public void OnCreate() => _lateUpdate = new TimingLateUpdate(OnFrameEnded);

    public void OnDestroy()
    {
        _lateUpdate?.Stop();
        _request?.Retain();
        _request?.Release(); // returns it to its pool
        _request = null;
    }

    public void AddCharacterMovement(int characterId, CharacterMovementData movementData) => _queue.Add((characterId, movementData));

    /// <summary>Sends the reports that are held back. Needed before a newer one that is sent at once, or they would arrive later.</summary>
    public void SendHeldReports()
    {
        if (_request is not { } request)
            return;

        _request = null;
        _sinceSent = 0;
        new SendRequestTask(request).Launch();
    }

    private void OnFrameEnded(int deltaMs)
    {
        _sinceSent += deltaMs;
        try
        {
            Collect();
        }
        finally
        {
            _queue.Clear();
        }

        if (_sinceSent >= MinInterval || _request?.Data.Params.Count >= MaxHeldReports || IsOffline)
            SendHeldReports();
    }

    private void Collect()
    {
        foreach (var (characterId, movementData) in _queue)
        {
            _request ??= NetworkPool.GetOperation<CharacterBatchMovementRequest>();
            var param = _request.Data.CreateItem();
            param.Set(characterId, movementData);
            _request.Data.Add(param);
        }
    }
}
