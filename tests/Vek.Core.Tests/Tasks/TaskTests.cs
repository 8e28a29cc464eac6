/*
 * Checks the life of a single task: Launch makes it active, one outcome calls the matching
 * handlers, and Destroy follows. Errand opens the protected steps to the tests, and Subscribed
 * attaches two completion handlers and a note of Destroy, all writing to one list that shows their
 * order. Task.ActiveCount is static, so the tests compare it with a value taken before the launch
 * instead of with zero.
 */
using Vek.Core.Tasks;
using Vek.Testing;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Core.Tests.Tasks;

public sealed class TaskTests : IDisposable
{
    private readonly LogCapture _log = new();
    private readonly List<string> _received = [];

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Completion_handlers_run_in_order_while_the_task_is_done_but_still_listed()
    {
        var task = Subscribed(new Errand());
        var before = Task.ActiveCount;
        // Looks at the task from inside its own completion: it is already done and Completed, but
        // still counted as active. The count drops only after the handlers have run.
        task.AddOnComplete(done => _received.Add($"{done.IsDone} {done.CurrentState} {Task.ActiveCount - before}"));

        task.Launch();
        Assert.Equal((Task.State.Active, false), (task.CurrentState, task.IsDone));
        task.Finish();
        // A handler added after the completion is not called, neither at once nor later.
        task.AddOnComplete(_ => _received.Add("too late"));

        Assert.Equal(["A", "B", "True Completed 1", "destroyed"], _received);
        Assert.Equal(before, Task.ActiveCount);
    }

    [Fact]
    public void Failure_carries_its_reason_and_drops_the_completion_handlers()
    {
        var named = Subscribed(new Errand());
        var unnamed = new Errand();
        named.AddOnFail(failed => _received.Add("failed " + failed.FailReason));

        named.Launch();
        named.Abandon("no answer");
        unnamed.Launch();
        unnamed.Abandon();

        // Neither "A" nor "B" appears: a failure calls only the failure handlers, and then Destroy
        // as after a success.
        Assert.Equal(["failed no answer", "destroyed"], _received);
        Assert.Same(Task.FailReasonType.UnknownError, unnamed.FailReason);
    }

    [Fact]
    public void A_task_may_end_inside_its_launch()
    {
        var before = Task.ActiveCount;
        var task = Subscribed(new Errand { IsInstant = true });

        // Complete runs here before Launch has returned. If Launch listed the task only after
        // activating it, the task would stay in the count for good.
        task.Launch();

        Assert.Equal(["A", "B", "destroyed"], _received);
        Assert.Equal(before, Task.ActiveCount);
    }

    [Fact]
    public void A_second_outcome_is_logged_and_notifies_no_listener()
    {
        var task = Subscribed(new Errand());
        task.Launch();
        task.Finish();
        // Drops the entries of the first outcome, so the list below shows the effect of the second
        // alone.
        _received.Clear();

        task.Finish();

        // Destroy is called again even though the outcome is refused, so an override has to bear
        // more than one call.
        Assert.Equal(["destroyed"], _received);
        var expected = "[Error] State of task is not valid; CurrentState = Completed task = " + typeof(Errand).FullName;
        Assert.Equal([expected], _log.Errors);
    }

    [Fact]
    public void A_throwing_handler_reaches_the_task_and_leaves_nothing_behind()
    {
        var before = Task.ActiveCount;
        var task = new Errand();
        task.AddOnComplete(_ => throw new TimeoutException());
        task.AddOnFail(_ => _received.Add("failed"));
        task.Launch();

        // The exception passes through to the caller of Finish. The failure handler must stay
        // silent even after the later Abandon, and the task must leave the active count.
        Assert.Throws<TimeoutException>(task.Finish);
        task.Abandon();

        Assert.Empty(_received);
        Assert.Equal(before, Task.ActiveCount);
    }

    private Errand Subscribed(Errand task)
    {
        task.Destroyed = () => _received.Add("destroyed");
        task.AddOnComplete(_ => _received.Add("A"));
        task.AddOnComplete(_ => _received.Add("B"));
        return task;
    }

    private sealed class Errand : SubscribableTask<Errand>
    {
        public bool IsInstant { get; init; }

        public Action? Destroyed { get; set; }

        public void Finish() => Complete();

        public void Abandon() => Fail();

        public void Abandon(object reason) => Fail(reason);

        /// <summary>
        /// Destroyed stays null for tasks that didn't go through Subscribed.
        /// </summary>
        public override void Destroy() => Destroyed?.Invoke();

        protected override void Activate()
        {
            // The base call comes first, so the task has been activated before it completes
            // itself.
            base.Activate();
            if (IsInstant)
                Complete();
        }
    }
}
