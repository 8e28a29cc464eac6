using System.Collections;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Messages.Game;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Network;
using Vek.Network.Client;

namespace Vek.Cloud.Client.Connection;

/// <summary>Presents the passport to the battle server and waits until the hero has joined its room.</summary>
internal sealed class JoinRoomOnGameServer : ConnectionEpisode
{
    protected override IEnumerator Run(IArgument? argument, ScenarioState state)
    {
        if (!Engine.IsConnected())
        {
            Fail(new Error(ErrorCode.NoConnection), NoConnectionError);
            yield break;
        }

        ObserveDisconnect(_ => Fail(new Error(ErrorCode.ConnetionLost), ConnectionLostError));
        Observe<HeroJoinedRoomEvent>(_ => ProcessComplete(null));

        var request = NetworkPool.GetOperation<JoinRoomRequest>();
        request.Passport.Value = GameServerManager.Instance.Passport!;
        var task = new SendRequestTask<JoinRoomResponse>(request) { HasTimeout = false }; // the episode's timeout may be longer
        task.AddOnComplete(OnResponse);
        task.Launch();

        yield return ResponseTimeout();
        Fail(new Error(ErrorCode.Timeout), "Join room request timeout");
    }

    private void OnResponse(SendRequestTask<JoinRoomResponse> task)
    {
        var response = task.Response!;
        var error = response.HasError ? new Error(ErrorCode.InternalError) : response.Error.Value;
        Log.Info("OnJoinRoomResponse error = " + error);
        if (error.IsExist && !HasEnded)
            Fail(error, "OnJoinRoomResponse Failed");
    }

    private void Fail(Error error, string reason)
    {
        Callbacks.OnJoinRoomFailed(error);
        ProcessFail(reason);
    }
}
