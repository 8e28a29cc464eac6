/*
 * Defines the messages that the service tests exchange: a request and a response that share
 * operation code 3, and an event with code 4. Request and event name the "shop" queue as their
 * channel, and their Of methods fill the parameter fields.
 */
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Tests.Service;

public sealed class SquareRequest() : ServiceRequest<SquareRequest>(3, Shop)
{
    public static readonly IServiceChannel Shop = new BaseServiceChannel("shop", ServiceChannelType.Queue);

    public readonly IntParam Number = new();

    public static SquareRequest Of(int number)
    {
        var request = new SquareRequest();
        request.Number.Value = number;
        return request;
    }
}

public sealed class SquareResponse() : ServiceResponse<SquareResponse>(3, null)
{
    public readonly IntParam Square = new();
}

public sealed class NewsEvent() : ServiceEvent<NewsEvent>(4, SquareRequest.Shop)
{
    public readonly StringParam Text = new();

    public int Lifetime { get; init; } = 60_000;

    /// <summary>
    /// Returns the lifetime as it is, without adding a current time.
    /// </summary>
    public override int ExpirationTimestamp => Lifetime;

    public static NewsEvent Of(string text, int lifetime = 60_000)
    {
        var news = new NewsEvent { Lifetime = lifetime };
        news.Text.Value = text;
        return news;
    }
}
