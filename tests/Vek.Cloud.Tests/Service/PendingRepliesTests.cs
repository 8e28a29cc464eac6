/*
 * Drives PendingReplies on a fake clock, so that timeouts need no real waiting. The constructor
 * replaces the global Clock before it creates the object, and Dispose restores it for the tests
 * that follow. Ask hands over a request, PendingReplies transmits it through Send, and Send notes
 * its number and identifier in _sent. Answer uses such a pair to complete the request, and the
 * outcome lands in _answers as "5: response" or "5: nothing".
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Service;
using Vek.Core.Time;
using Vek.Network.Service;
using Vek.Testing;

namespace Vek.Cloud.Tests.Service;

public sealed class PendingRepliesTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly PendingReplies _replies;
    private readonly List<(int Number, byte Identifier)> _sent = [];
    private readonly List<string> _answers = [];

    public PendingRepliesTests()
    {
        Clock.Replace(_time);
        _replies = new PendingReplies(Send);
    }

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_request_times_out_after_ten_seconds_with_a_warning_that_names_the_channel()
    {
        using var log = new LogCapture();
        Ask(1);
        Pass(seconds: 10);
        Assert.Empty(_answers);
        Assert.DoesNotContain(log.Lines, IsAboutShop);
        // The limit itself still counts as waiting: nothing happens at 10 seconds, and the request
        // fails at 10.1.
        Pass(seconds: 0.1);
        Assert.Equal(["1: nothing"], _answers);
        Assert.Equal(["[Warning] broker :: shop has not responded for 10 seconds"], log.Lines.Where(IsAboutShop));
        Pass(seconds: 60);
        Assert.Single(_answers);

        // The connections of an earlier test may still be ending.
        static bool IsAboutShop(string line) => line.Contains(SquareRequest.Shop.Name);
    }

    [Fact]
    public void A_crowd_of_requests_is_served_in_order()
    {
        for (var number = 0; number < 1000; number++)
            Ask(number);
        Assert.True(_replies.IsBusy(3));

        // An identifier is one byte, so 1000 open requests cannot each have their own. _sent grows
        // while this loop reads it, because completed requests make room for waiting ones.
        for (var i = 0; i < 1000; i++)
            Answer(_sent[i]);
        Assert.Equal(Enumerable.Range(0, 1000).Select(number => $"{number}: response"), _answers);
        Assert.False(_replies.IsBusy(3));
    }

    [Fact]
    public void Requests_go_on_as_soon_as_the_receiver_is_back_and_late_responses_reach_nobody()
    {
        // Ten requests a second during an outage of 40 seconds.
        for (var number = 0; number < 400; number++)
        {
            Ask(number);
            Pass(seconds: 0.1);
        }

        Assert.False(_replies.IsBusy(3)); // it is silent, not busy
        // The range makes a copy, so this list stays fixed while _sent grows. It leaves out the
        // two newest requests.
        var late = _sent[..^2];
        _answers.Clear();

        // The bus has kept the newest requests. Their responses show that the receiver is back.
        Answer(_sent[^1]);
        for (var i = late.Count + 2; i < _sent.Count; i++)
            Answer(_sent[i]);
        for (var number = 1000; number < 1050; number++)
            Ask(number);
        // FindAll returns a new list, so sends caused by Answer cannot disturb the ForEach over
        // it.
        var recent = _sent.FindAll(request => request.Number >= 1000);
        Assert.Equal(50, recent.Count);

        // Responses to earlier requests may still arrive for as long as their identifiers are reserved.
        Assert.Empty(recent.Select(request => request.Identifier).Intersect(late.TakeLast(60).Select(request => request.Identifier)));
        recent.ForEach(Answer);
        Assert.Equal(50, _answers.Count(answer => answer.StartsWith("10") && answer.EndsWith(": response")));
    }

    [Fact]
    public void A_lost_connection_fails_all_requests_at_once()
    {
        // 300 exceeds the 256 values of a byte, so requests that still wait for an identifier must
        // fail too.
        for (var number = 0; number < 300; number++)
            Ask(number);
        _replies.GiveUpAll();
        Assert.Equal(300, _answers.Count(answer => answer.EndsWith("nothing")));
    }

    private void Ask(int number) => _replies.Send(
        SquareRequest.Of(number), response => _answers.Add(number + (response == null ? ": nothing" : ": response")));

    private bool Send(IServiceRequest request)
    {
        _sent.Add((((SquareRequest)request).Number.Value, request.TemporaryIdentifier));
        return true;
    }

    /// <summary>
    /// The response carries nothing but the identifier, so that alone decides which callback gets
    /// it.
    /// </summary>
    private void Answer((int Number, byte Identifier) request) =>
        _replies.Complete(new SquareResponse { TemporaryIdentifier = request.Identifier });

    /// <summary>
    /// The clock moves first, so that Update sees the new time when it looks for expired requests.
    /// </summary>
    private void Pass(double seconds)
    {
        _time.Advance(TimeSpan.FromSeconds(seconds));
        _replies.Update();
    }
}
