using System.Collections;
using Vek.Core.Logging;
using Vek.Engine.Objects;

namespace Vek.Engine.Routines;

/// <summary>Resumes coroutines in the three phases that they can wait for.</summary>
internal static class RoutineRunner
{
    private static readonly List<Routine> Running = [];

    private static readonly Predicate<Routine> Leave = static routine =>
    {
        if (routine.IsDone)
            routine.Owner.RoutineCount--;

        return routine.IsDone;
    };

    public static Routine Start(Component owner, IEnumerator body)
    {
        var routine = new Routine(owner, body);
        if (!owner.Exists() || !owner.Object.IsActiveInHierarchy)
        {
            Log.Warning($"[Engine] A routine of {owner} was not started: its object is not active");
            routine.Stop();
            return routine;
        }

        owner.RoutineCount++;
        Running.Add(routine);
        Step(routine);
        return routine;
    }

    public static void StopAll(Component owner)
    {
        if (owner.RoutineCount == 0)
            return;

        for (var i = 0; i < Running.Count; i++)
        {
            if (Running[i].Owner == owner)
                Running[i].Stop();
        }
    }

    /// <summary>Resumes the coroutines that wait for this phase. Those started meanwhile have already had their first step.</summary>
    public static void Run(RoutinePhase phase)
    {
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = Running[i];
            if (!routine.IsDone && routine.Phase == phase)
                Step(routine);
        }

        Running.RemoveAll(Leave);
    }

    private static void Step(Routine routine)
    {
        try
        {
            routine.Step();
        }
        catch (Exception exception)
        {
            routine.Stop();
            Log.Error($"[Engine] A routine of {routine.Owner} failed and was stopped: {exception}");
        }
    }
}
