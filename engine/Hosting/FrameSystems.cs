using Vek.Core.Logging;

namespace Vek.Engine.Hosting;

/// <summary>The systems of one phase, sorted by order, then by time of registration.</summary>
internal sealed class FrameSystems
{
    private readonly HashSet<Action> _reported = [];
    private (int Order, Action Run)[] _systems = []; // replaced as a whole, since a system may add another one

    public void Add(int order, Action run)
    {
        var place = Array.FindLastIndex(_systems, system => system.Order <= order) + 1;
        _systems = [.. _systems[..place], (order, run), .. _systems[place..]];
    }

    public void Run()
    {
        foreach (var (_, run) in _systems)
        {
            try
            {
                run();
            }
            catch (Exception exception)
            {
                if (_reported.Add(run)) // it may fail again in each frame
                    Log.Error($"[Engine] {run.Method.DeclaringType?.Name}.{run.Method.Name} failed: {exception}");
            }
        }
    }
}
