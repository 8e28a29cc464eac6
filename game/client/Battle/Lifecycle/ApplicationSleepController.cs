/*
 * Forwards each application pause event to the server as a PlayerSleepRequest, with IsSleep true
 * on pause and false on resume. It listens from OnCreate to OnDestroy, so pauses before the round
 * starts or after it stops are reported too.
 */
using Grimtread.Model.Messages;
using Vek.Core.Events;
using Vek.Network;
using Vek.Network.Client;
using Vek.Toolkit.Cloud;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Notifies the battle server when the application is paused and resumed.</summary>
public sealed class ApplicationSleepController : ILifecycleListener
{
    private readonly EventObserver<ApplicationPauseEvent> _pauseObserver = new();

    public void OnCreate() => _pauseObserver.Subscribe(OnPause);

    public void OnDestroy() => _pauseObserver.Unsubscribe();

    private static void OnPause(ApplicationPauseEvent e)
    {
        var request = NetworkPool.GetOperation<PlayerSleepRequest>();
        request.IsSleep.Value = e.IsPause;
        new SendRequestTask(request).Launch();
    }
}
