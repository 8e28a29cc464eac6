/*
 * Runs the client's side of a Diffie-Hellman exchange over an open connection. Activate sends the
 * public part, and from then on the server's messages drive OnStep: its public part is answered
 * with the secret part, and its secret part with the handshake, after which the engine gets the
 * key. The task completes when the server's own handshake arrives, and fails if the connection is
 * missing or lost, or if the exchanged parts turn out invalid.
 */
using Vek.Core.Logging;
using Vek.Core.Tasks;
using Vek.Network.Client;
using Vek.Network.Encryption;
using static Vek.Network.LetsEncryptOperation;

namespace Vek.Network.Unplaced;

/// <summary>Negotiates a session key with the server and enables encryption on the connection.</summary>
public sealed class LetsEncryptTask : SubscribableTask<LetsEncryptTask>
{
    private readonly DiffieHellmanProtocol _diffieHellmanProtocol = new(DiffieHellmanProtocol.EndpointSide.Client);
    private readonly BaseNetworkEngine _engine = NetworkEngine.Instance;

    protected override void Activate()
    {
        base.Activate();
        // Fails before subscribing, so there is nothing to unsubscribe on this path.
        if (!_engine.IsConnected())
        {
            Log.Info("Encryption cannot be established because there is no active connection to the remote server.");
            Fail();
            return;
        }

        // Subscribes before the first send, so that a quick reply or disconnect isn't missed.
        _engine.OnLetsEncryptOperationReceived += OnStep;
        _engine.OnSetStatus += OnSetStatus;
        Send(EncryptionStep.PublicPart, _diffieHellmanProtocol.GenerateSelfPublicPart());
    }

    private void OnStep(LetsEncryptOperation operation)
    {
        switch (operation.Step)
        {
            case EncryptionStep.PublicPart:
                _diffieHellmanProtocol.SetForeignPublicPart(operation.Value);
                Send(EncryptionStep.SecretPart, _diffieHellmanProtocol.GenerateSelfSecterPart());
                break;
            case EncryptionStep.SecretPart:
                _diffieHellmanProtocol.SetForeignSecretPart(operation.Value);
                SwitchToEncryption();
                break;
            // A handshake that arrives while the protocol isn't valid matches no case, and the
            // task goes on waiting.
            case EncryptionStep.HandShake when _diffieHellmanProtocol.IsValid:
                Log.Info("Encryption successfully established with remote server");
                Unsubscribe();
                Complete();
                break;
        }
    }

    private void SwitchToEncryption()
    {
        if (!_diffieHellmanProtocol.IsValid)
        {
            Log.Error("Encryption establishing failed after receiving secret part from server, discarding.");
            Unsubscribe();
            Fail();
            return;
        }

        // The last plaintext message: the server enables encryption when it reads it, and responds encrypted.
        Send(EncryptionStep.HandShake, 0);
        _engine.SetEncryption(_diffieHellmanProtocol.GetAESKey());
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status != NetworkStatus.Disconnected)
            return;

        Log.Info("Encryption cannot be established because communication with the server was gone");
        Unsubscribe();
        Fail();
    }

    private void Send(EncryptionStep step, long value) => _engine.Send(new LetsEncryptOperation(step, value));

    /// <summary>
    /// Called before the task completes or fails once subscribed. Otherwise the engine would keep a
    /// reference to the finished task, and a later disconnect would make it fail after it had
    /// completed.
    /// </summary>
    private void Unsubscribe()
    {
        _engine.OnLetsEncryptOperationReceived -= OnStep;
        _engine.OnSetStatus -= OnSetStatus;
    }
}
