namespace Vek.Simulation.Client;

/// <summary>Where the game says how things of one kind are shown. What makes their views is there for the time of a battle.</summary>
public abstract class BehaviourCreators<TModel, TBehaviour>
    where TBehaviour : class
{
    private static readonly List<Func<TModel, TBehaviour?>> Creators = [];

    /// <param name="creator">Answers none for what it does not show.</param>
    public static void Add(Func<TModel, TBehaviour?> creator)
    {
        if (!Creators.Contains(creator))
            Creators.Add(creator);
    }

    public static void Remove(Func<TModel, TBehaviour?> creator) => Creators.Remove(creator);

    /// <summary>Removes every creator, for tests.</summary>
    public static void Reset() => Creators.Clear();

    /// <summary>The answer of the first creator that has one.</summary>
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
