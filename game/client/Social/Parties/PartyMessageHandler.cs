using Grimtread.Client.Session.Requests;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Network.Client;

namespace Grimtread.Client.Social.Parties;

/// <summary>Sends and receives the messages that the lobby server relays to all members of a party, their author included.</summary>
internal sealed class PartyMessageHandler
{
    private readonly PartyManager _manager;

    public PartyMessageHandler(PartyManager manager)
    {
        _manager = manager;
        _ = new NetworkEventObserver<PartyMessageEvent>(OnPartyMessageEvent);
    }

    /// <summary>Sends a message to the current party. Without one nothing is sent and the callback is not called.</summary>
    /// <param name="callback">Called when the server has responded, or has failed to.</param>
    public void SendMessage(PartyMessage message, Action? callback)
    {
        if (_manager.Party is not { } party)
            return;

        var request = new PartyMessageRequest { PartyId = { Value = party.PartyId }, PartyMessage = message };
        if (callback == null)
            request.Send();
        else
            new SendRequestTask<PartyMessageResponse>(request).Launch(_ => callback(), _ => callback());
    }

    private void OnPartyMessageEvent(PartyMessageEvent e)
    {
        if (e.PartyMessage is not { } message)
            return;

        // The event's author is verified by the server; the author inside the message is whatever its sender wrote.
        message.AuthorUserId = e.AuthorUserId.Value;
        _manager.InvokeMessageReceived(message);
    }
}
