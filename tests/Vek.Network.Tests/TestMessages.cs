/*
 * Declares the messages that the tests send, read and pool; each class hands its code, and a
 * service message also its channel, to a base class. A request, a response and an event can share
 * code 100 because the kind of message is part of the frame header.
 */
using Vek.Network.GameServer;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Tests;

public sealed class CountRequest() : NetworkRequest<CountRequest>(100)
{
    public readonly IntParam Count = new();
}

public sealed class CountResponse() : NetworkResponse<CountResponse>(100);

public sealed class NewsEvent() : NetworkEvent<NewsEvent>(100)
{
    public readonly StringParam Text = new(isOptional: true);
    /// <summary>
    /// Not optional, so its four-byte count is in the body even when the list is empty, before the
    /// optional fields.
    /// </summary>
    public readonly ArrayParam<IntParam> Numbers = new(int.MaxValue);
    public readonly DataTableParam Properties = new(isOptional: true);
    public readonly StringArrayParam Names = new(int.MaxValue, isOptional: true);
    public readonly DictionaryParam<ByteParam, StringParam> Titles = new(int.MaxValue, isOptional: true);
}

/// <summary>A request with the code of the only request type that is never pooled.</summary>
public sealed class MovementRequest() : NetworkRequest<MovementRequest>(62);

[IgnoreRegistration]
public sealed class SecretEvent() : NetworkEvent<SecretEvent>(101);

public sealed class SaveRequest() : ServiceRequest<SaveRequest>(7, new BaseServiceChannel("saves", ServiceChannelType.Queue))
{
    public readonly IntParam UserId = new();
}

public sealed class SaveResponse() : ServiceResponse<SaveResponse>(7, null);

public sealed class SavedEvent() : ServiceEvent<SavedEvent>(7, new BaseServiceChannel("saved", ServiceChannelType.Topic));
