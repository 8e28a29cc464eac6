using Vek.Core.Registry;

namespace Vek.Simulation.Client;

/// <summary>Registry of the game's view factories for one kind of model. Factories are registered for the duration of a battle.</summary>
public abstract class BehaviourCreators<TModel, TBehaviour>
    where TBehaviour : class
{
    private static readonly List<Func<TModel, TBehaviour?>> Creators = [];

    /// <param name="creator">Returns a view, or null for models that it doesn't handle.</param>
    public static void Add(Func<TModel, TBehaviour?> creator)
    {
        ProcessState.OnReset(Creators.Clear);
        if (!Creators.Contains(creator))
            Creators.Add(creator);
    }

    public static void Remove(Func<TModel, TBehaviour?> creator) => Creators.Remove(creator);

    /// <summary>Returns the first non-null result of the registered factories, or null.</summary>
    public static TBehaviour? FindOrCreate(TModel model)
    {
        foreach (var creator in Creators)
        {
            if (creator(model) is { } behaviour)
                return behaviour;
        }

        return null;
    }
}
