/*
 * Follows request tasks from launch to completion, timeout, lost connection, retry and message
 * pooling. The constructor connects a fresh client to a scripted UDP server for each test, and the
 * tests then move the client on with Pass, Frame, RunUntil or Complete, since responses and
 * timeouts are handled as it advances. Times given to Pass are in milliseconds.
 */
using Vek.Core.Settings;
using Vek.Network.Client;
using Vek.Network.Unplaced;
using Vek.Testing;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Network.Tests.Client;

public sealed class RequestTests : IDisposable
{
    private readonly ClientLoop _client = new();
    private readonly ScriptedServer _server = ScriptedServer.Start(ConnectionProtocol.Udp);

    public RequestTests() => _client.Connect(_server);

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Every_request_finds_its_own_response()
    {
        string[] texts = ["one", "two", "three"];
        // ToList matters: a lazy query would build new tasks on each enumeration, and RunUntil
        // would wait for tasks that were never launched.
        var tasks = texts.Select(text => new SendRequestTask<EchoResponse>(Request(text))).ToList();
        var answers = new List<string>();
        foreach (var task in tasks)
        {
            task.AddOnComplete(done => answers.Add(done.Response!.Text.Value));
            task.Launch();
        }

        _client.RunUntil(() => tasks.All(task => task.IsDone));
        // Answers are added in order of completion, so this also requires the responses to arrive
        // in the order of the requests.
        Assert.Equal(texts, answers);
    }

    [Theory]
    [InlineData(false, 3000, "[Error] network request :: request failed after timeout type = EchoResponse 3000")]
    [InlineData(true, 5000)]
    public void A_request_without_a_response_times_out(bool isExpected, int timeout, params string[] errors)
    {
        using var log = new LogCapture();
        var task = new SendRequestTask<EchoResponse>(new IgnoredRequest()) { IncreasedTimeout = isExpected, CanFailed = isExpected };
        task.Launch();
        // For a timeout of 3000 the task is checked at 2980 and again at 3080. IncreasedTimeout
        // moves the limit to 5000, and CanFailed keeps the failure out of the error log.
        _client.Pass(timeout - 20);
        Assert.False(task.IsDone);

        _client.Pass(100);
        Assert.Equal(Task.State.Failed, task.CurrentState);
        Assert.Equal(errors, log.Errors);
    }

    [Fact]
    public void A_request_fails_with_its_connection()
    {
        var waiting = new SendRequestTask<EchoResponse>(new IgnoredRequest()) { HasTimeout = false };
        waiting.Launch();
        // 6000 is beyond both the normal 3000 and the increased 5000, so only the disconnect can
        // end this request.
        _client.Pass(6000);
        Assert.False(waiting.IsDone);
        _client.Engine.Disconnect(DisconnectCode.ClientLeaveServer);
        _client.Frame();
        Assert.Equal(Task.State.Failed, waiting.CurrentState);

        var late = new SendRequestTask(Request("too late"));
        // Without a connection the task fails inside Launch; no frame is needed.
        late.Launch();
        Assert.Equal(Task.State.Failed, late.CurrentState);
    }

    [Fact]
    public void A_failing_task_is_retried_until_its_attempts_run_out()
    {
        var launched = new List<SendRequestTask<EchoResponse>>();
        var task = new TryUntilCompleteTask<SendRequestTask<EchoResponse>>(Create, maxAttempts: 3, waitBetweenAttempts: 1);
        task.Launch();
        // Three timeouts of 3000, two waits of one second between them and a margin of 500 make
        // 11500.
        _client.Pass(3 * 3000 + 2 * 1000 + 500);

        Assert.Equal(Task.State.Failed, task.CurrentState);
        Assert.Equal(3, launched.Count);

        // Called once per attempt, so the list's length is the number of attempts.
        SendRequestTask<EchoResponse> Create()
        {
            launched.Add(new SendRequestTask<EchoResponse>(new IgnoredRequest()) { CanFailed = true });
            return launched[^1];
        }
    }

    [Fact]
    public void Pooled_messages_are_reused_unless_retained()
    {
        NetworkPool.IsEnabled = true;
        try
        {
            var request = NetworkPool.GetOperation<EchoRequest>();
            request.Text.Value = "first";
            EchoResponse? kept = null;
            var task = new SendRequestTask<EchoResponse>(request);
            // Retain has to be called in the callback: once Complete returns, a response that was
            // not retained is already back in the pool, as the second request shows.
            task.AddOnComplete(done => (kept = done.Response!).Retain());
            _client.Complete(task);
            Assert.Same(request, TakeAndReturn<EchoRequest>());

            var passing = _client.Complete(new SendRequestTask<EchoResponse>(Request("second"))).Response;
            Assert.NotSame(kept, passing);
            Assert.Same(passing, TakeAndReturn<EchoResponse>());
            Assert.Equal("first", kept!.Text.Value);
            kept.Release();
        }
        finally
        {
            // The pool is static, so its contents and its switch would otherwise carry over into
            // other tests.
            NetworkPool.Reset();
            NetworkPool.IsEnabled = false;
        }
    }

    /// <summary>
    /// Shows which instance the pool hands out next and puts it straight back, so the result is fit
    /// only for comparing references.
    /// </summary>
    private static T TakeAndReturn<T>()
        where T : class, INetworkOperation, new()
    {
        var operation = NetworkPool.GetOperation<T>();
        operation.Release();
        return operation;
    }

    private static EchoRequest Request(string text)
    {
        var request = new EchoRequest();
        request.Text.Value = text;
        return request;
    }
}
