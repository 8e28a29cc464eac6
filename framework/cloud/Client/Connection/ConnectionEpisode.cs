using System.Collections;
using Vek.Cloud.Client.Callbacks;
using Vek.Core.Cleaning;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;

namespace Vek.Cloud.Client.Connection;

/// <summary>Base of the connection episodes. An episode that has ended is never resumed and receives no more events.</summary>
internal abstract class ConnectionEpisode : Episode
{
    /// <summary>The timeout for a server response.</summary>
    protected const long ResponseTimeoutMs = 5000;

    protected const long PollIntervalMs = 100;

    protected const string NoConnectionError = "No connection to the remote server";
    protected const string ConnectionLostError = "Communication with the server was gone";

    /// <summary>The timeout for a server in this process, whose responses depend on the speed of the machine.</summary>
    private const long InProcessResponseTimeoutMs = 60_000;

    private readonly CleanableKeeper _subscriptions = new();

    protected static BaseNetworkEngine Engine => NetworkEngine.Instance;

    protected static CallbackManager Callbacks => CallbackManager.Instance;

    /// <summary>
    /// Whether the episode has completed, failed or been stopped. Check it after raising a callback: a listener may have stopped the chain.
    /// </summary>
    protected bool HasEnded { get; private set; }

    // The scheduler may step a stopped routine once more in the pass that stopped it.
    public sealed override IEnumerator Start(IArgument? a, Enum state)
    {
        var body = Run(a, (ScenarioState)state);
        while (!HasEnded && Step(body))
            yield return body.Current;
    }

    public sealed override void Dispose()
    {
        HasEnded = true;
        _subscriptions.Cleanup();
        base.Dispose();
    }

    protected abstract IEnumerator Run(IArgument? argument, ScenarioState state);

    /// <summary>Returns the argument as a <typeparamref name="T"/>, or fails the episode and returns null.</summary>
    protected T? RequireArgument<T>(IArgument? argument)
        where T : class, IArgument
    {
        if (CheckArgument<T>(argument, printError: true))
            return (T)argument;

        ProcessFail("Wrong argument type");
        return null;
    }

    /// <summary>Fails the episode and returns false when the engine is not connected.</summary>
    protected bool RequireConnection()
    {
        if (Engine.IsConnected())
            return true;

        ProcessFail(NoConnectionError);
        return false;
    }

    /// <summary>Ends the subscription when the episode ends.</summary>
    protected void Keep(ICleanable subscription) => _subscriptions.Add(subscription);

    protected void Observe<T>(Action<T> handler)
        where T : class, INetworkEvent => Keep(new NetworkEventObserver<T>(handler));

    /// <param name="handler">Receives the disconnect code.</param>
    protected void ObserveDisconnect(Action<int> handler)
    {
        var engine = Engine;
        engine.OnSetStatus += OnSetStatus;
        Keep(new Cleaner(() => engine.OnSetStatus -= OnSetStatus));

        void OnSetStatus(NetworkStatus status, int code)
        {
            if (status == NetworkStatus.Disconnected && !HasEnded)
                handler(code);
        }
    }

    protected void FailOnDisconnect() => ObserveDisconnect(code => FailDisconnected(code, ConnectionLostError));

    /// <summary>
    /// Fails the episode after a disconnect. The error is not logged when the client left on purpose or the battle is over.
    /// </summary>
    protected void FailDisconnected(int code, string error)
    {
        if (code is DisconnectCode.ClientOnExit or DisconnectCode.ClientLeaveServer or DisconnectCode.BattleFinished)
            ProcessFail();
        else
            ProcessFail(error);
    }

    /// <summary>Returns a yield instruction that finishes when the server's response is overdue.</summary>
    protected static IYieldInstruction ResponseTimeout()
    {
        var isInProcess = Engine.ConnectionConfig?.Protocol == ConnectionProtocol.Offline;
        return new YieldWaitForResponseTimeout(isInProcess ? InProcessResponseTimeoutMs : ResponseTimeoutMs);
    }

    // An exception, of a callback target for example, would otherwise end the routine and leave the chain waiting for ever.
    private bool Step(IEnumerator body)
    {
        try
        {
            return body.MoveNext();
        }
        catch (Exception exception) when (!HasEnded)
        {
            Log.Error(exception);
            ProcessFail($"episode :: {GetType().Name} failed with an exception");
            return false;
        }
    }
}
