/*
 * Queues movements as they are reported and empties the queue once per late update into a single
 * pooled CharacterBatchMovementRequest. The late update timer lives from OnCreate to OnDestroy, so
 * batches don't depend on the round having started.
 */
using Grimtread.Client.Battle.Lifecycle;
using Vek.Core.Scheduling;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Messages;

namespace Grimtread.Client.Battle.Input;

/// <summary>Collects the movement of every character that this client drives and sends it as one request at the end of the frame.</summary>
public sealed class InputDispatcher : ILifecycleListener
{
    private readonly List<(int CharacterId, CharacterMovementData MovementData)> _queue = [];
    private TimingLateUpdate? _lateUpdate;

    public void OnCreate() => _lateUpdate = new TimingLateUpdate(SendBatch);

    public void OnDestroy() => _lateUpdate?.Stop();

    /// <summary>
    /// Entries are not merged: two calls for the same character in one frame send two items, in the
    /// order of the calls.
    /// </summary>
    public void AddCharacterMovement(int characterId, CharacterMovementData movementData) => _queue.Add((characterId, movementData));

    private void SendBatch(int deltaMs)
    {
        if (_queue.Count == 0)
            return;

        try
        {
            var request = NetworkPool.GetOperation<CharacterBatchMovementRequest>();
            foreach (var (characterId, movementData) in _queue)
            {
                var param = request.Data.CreateItem();
                param.Set(characterId, movementData);
                request.Data.Add(param);
            }

            new SendRequestTask(request).Launch();
        }
        finally
        {
            // Cleared even when building or launching the request throws, so stale movements
            // aren't sent again with the next frame's batch.
            _queue.Clear();
        }
    }
}
