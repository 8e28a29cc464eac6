using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Service;
using Vek.Core.Time;

namespace Vek.Cloud.Tests.Service;

public sealed class PendingRepliesTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly PendingReplies _replies = new();
    private readonly List<string> _answers = [];

    public PendingRepliesTests() => Clock.Replace(_time);

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_request_times_out_after_ten_seconds()
    {
        Ask("a");
        Pass(seconds: 10);
        Assert.Empty(_answers);
        Pass(seconds: 0.1);
        Assert.Equal(["a: nothing"], _answers);
        Pass(seconds: 60);
        Assert.Single(_answers);
    }

    [Fact]
    public void A_late_response_never_reaches_another_request()
    {
        var late = Ask("late");
        Pass(seconds: 11);
        var others = Enumerable.Range(0, 255).Select(i => Ask("other")).ToList();
        Assert.DoesNotContain(late.TemporaryIdentifier, others.Select(other => other.TemporaryIdentifier));
        Assert.False(_replies.TryAdd(new SquareRequest(), _ => { }));

        _replies.Complete(new SquareResponse { TemporaryIdentifier = late.TemporaryIdentifier });
        Assert.Equal(["late: nothing"], _answers);
        _replies.Complete(new SquareResponse { TemporaryIdentifier = others[7].TemporaryIdentifier });
        Assert.Equal(["late: nothing", "other: response"], _answers);
    }

    [Fact]
    public void Identifiers_are_reused_once_no_response_can_arrive()
    {
        for (var round = 0; round < 3; round++)
        {
            for (var i = 0; i < 256; i++)
                Ask("a");

            _replies.GiveUpAll();
            Pass(seconds: 26);
        }

        Assert.Equal(768, _answers.Count);
    }

    private SquareRequest Ask(string name)
    {
        var request = new SquareRequest();
        Assert.True(_replies.TryAdd(request, response => _answers.Add(name + (response == null ? ": nothing" : ": response"))));
        return request;
    }

    private void Pass(double seconds)
    {
        _time.Advance(TimeSpan.FromSeconds(seconds));
        _replies.GiveUpExpired();
    }
}
