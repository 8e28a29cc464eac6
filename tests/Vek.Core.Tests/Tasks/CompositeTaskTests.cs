/*
 * Checks tasks made of child tasks: a sequence that runs its children one after another on frames,
 * and a batch that runs them on threads but reports on a frame. Sequence and Batch build one from
 * scripted Step children and write its progress and its outcome into a shared list. Frame clears
 * that list, sends one frame and returns what it brought, so each assertion sees a single frame.
 * For a batch the number of frames depends on the threads, so FramesUntil repeats them up to a
 * given outcome.
 */
using Vek.Core.Tasks;
using Vek.Core.Unplaced;
using Vek.Testing;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Core.Tests.Tasks;

public sealed class CompositeTaskTests : IDisposable
{
    private readonly SteppedScheduler _scheduler = new();
    private readonly List<string> _received = [];

    public void Dispose() => _scheduler.Dispose();

    [Fact]
    public void A_sequence_takes_a_frame_for_each_child_and_one_for_its_end()
    {
        // These children complete inside their own launch, and still only one is handled per
        // frame: three children take four frames, the last one for the completion.
        var sequence = Sequence(new Step(), new Step(), new Step());

        sequence.Launch();
        Assert.Empty(_received);

        Assert.Equal(["1 of 3"], Frame());
        Assert.Equal(["2 of 3"], Frame());
        Assert.Equal(["3 of 3"], Frame());
        Assert.Equal(["completed"], Frame());
        Assert.Empty(Frame());
    }

    [Fact]
    public void A_failed_child_ends_its_sequence_at_once()
    {
        var last = new Step();
        var sequence = Sequence(new Step(), new Step { Outcome = Outcome.Failure }, last);

        sequence.Launch();
        Frame();

        // The failure replaces the progress report, so there is no "2 of 3". The third child is
        // never launched and stays in Created.
        Assert.Equal(["failed"], Frame());
        Assert.Same(Task.FailReasonType.UnknownError, sequence.FailReason);
        Assert.Empty(Frame());
        Assert.Equal(Task.State.Created, last.CurrentState);
    }

    [Fact]
    public void An_empty_sequence_and_an_empty_batch_complete_on_the_next_frame()
    {
        var sequence = Sequence();
        Assert.True(sequence.IsEmpty());

        sequence.Launch();
        Batch().Launch();

        Assert.Equal(["completed", "completed"], Frame());
    }

    [Fact]
    public void A_batch_runs_its_children_on_threads_and_reports_on_the_frame()
    {
        Step[] steps = [new(), new(), new()];

        Batch(steps).Launch();
        // Waits without sending a frame: all children are done by then, and the list must still be
        // empty because nothing is reported from their threads.
        Assert.True(SpinWait.SpinUntil(() => steps.All(step => step.IsDone), SlowMachine.Timeout));
        Assert.Empty(_received);

        // Only the last two entries are fixed. How the earlier progress reports fall into frames
        // depends on when the threads finish.
        Assert.Equal(["3 of 3", "completed"], FramesUntil("completed")[^2..]);
        Assert.Empty(Frame());
        Assert.DoesNotContain(Environment.CurrentManagedThreadId, steps.Select(step => step.ThreadId));
    }

    [Theory]
    [InlineData(Outcome.Failure)]
    [InlineData(Outcome.Error)]
    public void A_batch_fails_once_with_its_first_failed_child(Outcome outcome)
    {
        using var log = new LogCapture();
        var late = new Step { Outcome = Outcome.Later };

        Batch(late, new Step { Outcome = outcome }).Launch();
        Assert.Equal(["failed"], FramesUntil("failed"));
        // The failure can arrive before the other child's thread has launched it. Finishing it is
        // only meaningful once it is Active, so the test waits for that.
        Assert.True(SpinWait.SpinUntil(() => late.CurrentState == Task.State.Active, SlowMachine.Timeout));

        late.Finish();
        // The child completes after its batch has failed, which must bring neither progress nor a
        // second outcome.
        Assert.Empty(Frame());
    }

    private SequenceTask Sequence(params Step[] steps)
    {
        var sequence = new SequenceTask();
        foreach (var step in steps)
            sequence.Add(step);

        sequence.OnChildProcessCompleted += RecordProgress;
        return Received(sequence);
    }

    private ThreadBatchedTask<Step> Batch(params Step[] steps)
    {
        var batch = new ThreadBatchedTask<Step>();
        foreach (var step in steps)
            batch.Add(step);

        batch.OnChildProcessCompleted += RecordProgress;
        return Received(batch);
    }

    private T Received<T>(T task)
        where T : SubscribableTask<T>
    {
        task.AddOnComplete(_ => _received.Add("completed"));
        task.AddOnFail(_ => _received.Add("failed"));
        return task;
    }

    private void RecordProgress(int done, int all) => _received.Add($"{done} of {all}");

    private string[] Frame()
    {
        _received.Clear();
        _scheduler.Frame();
        return _received.ToArray();
    }

    /// <summary>
    /// Sends frames until the outcome appears and returns the entries of all of them in order,
    /// including everything from the last frame. The time limit turns an outcome that never comes
    /// into a failed assertion.
    /// </summary>
    private string[] FramesUntil(string outcome)
    {
        var received = new List<string>();
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                received.AddRange(Frame());
                return received.Contains(outcome);
            },
            SlowMachine.Timeout));
        return received.ToArray();
    }

    public enum Outcome
    {
        Success,
        Failure,
        Error,
        /// <summary>
        /// Has no case in Activate, so the step stays Active until the test calls Finish.
        /// </summary>
        Later,
    }

    private sealed class Step : SubscribableTask<Step>
    {
        public Outcome Outcome { get; init; }

        public int ThreadId { get; private set; }

        public void Finish() => Complete();

        protected override void Activate()
        {
            base.Activate();
            // Stored before the outcome: as soon as the step is done, the waiting test may read it
            // from another thread.
            ThreadId = Environment.CurrentManagedThreadId;
            switch (Outcome)
            {
                case Outcome.Success:
                    Complete();
                    break;
                case Outcome.Failure:
                    Fail();
                    break;
                case Outcome.Error:
                    // Leaves Activate without setting an outcome, so the batch itself has to turn
                    // the exception into a failure.
                    throw new IOException("broken child");
            }
        }
    }
}
