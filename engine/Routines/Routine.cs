using System.Collections;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Routines;

/// <summary>A running coroutine of a component.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _bodies = new(1);
    private object? _waitsFor;
    private int _waitsSinceFrame = -1;
    private bool _isStepping;

    internal Routine(Component owner, IEnumerator body)
    {
        Owner = owner;
        _bodies.Push(body);
    }

    /// <summary>Whether the coroutine has finished, been stopped or thrown.</summary>
    public bool IsDone { get; private set; }

    internal Component Owner { get; }

    internal RoutinePhase Phase => _waitsFor is Wait wait ? wait.Phase : RoutinePhase.Update;

    /// <summary>Stops the coroutine; its <c>finally</c> blocks run.</summary>
    public void Stop()
    {
        if (IsDone)
            return;

        IsDone = true;
        if (!_isStepping) // else it is stopping itself, and Step disposes it on return
            Dispose();
    }

    /// <summary>Resumes the coroutine if its wait is over.</summary>
    internal void Step()
    {
        _isStepping = true;
        try
        {
            if (IsWaitOver())
                Advance();
        }
        finally
        {
            _isStepping = false;
            if (IsDone)
                Dispose();
        }
    }

    /// <summary>A wait for the next update doesn't end in the frame in which it began.</summary>
    private bool IsWaitOver() => (Phase != RoutinePhase.Update || _waitsSinceFrame != FrameTime.FrameCount) && _waitsFor switch
    {
        null => true,
        Wait wait => wait.IsOver(),
        Routine other => other.IsDone,
        Task task => task.IsCompleted,
        _ => throw new InvalidOperationException($"a routine can't wait for a {_waitsFor.GetType().Name}"),
    };

    private void Advance()
    {
        if (_waitsFor is Task task)
            task.GetAwaiter().GetResult(); // a failed task fails the routine

        _waitsFor = null;
        while (!IsDone)
        {
            var body = _bodies.Peek();
            if (body.MoveNext())
            {
                if (body.Current is not IEnumerator inner)
                {
                    (_waitsFor, _waitsSinceFrame) = (body.Current, FrameTime.FrameCount);
                    return;
                }

                _bodies.Push(inner); // runs to its own first yield at once
                continue;
            }

            _bodies.Pop();
            (body as IDisposable)?.Dispose();
            IsDone |= _bodies.Count == 0;
        }
    }

    private void Dispose()
    {
        while (_bodies.TryPop(out var body))
            (body as IDisposable)?.Dispose();
    }
}
