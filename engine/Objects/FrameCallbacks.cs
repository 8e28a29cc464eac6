namespace Vek.Engine.Objects;

/// <summary>Runs the frame callbacks of all created components, in order.</summary>
internal static class FrameCallbacks
{
    private static readonly CallbackList FixedSteps = new(Callbacks.OnFixedStep);
    private static readonly CallbackList Updates = new(Callbacks.OnUpdate);
    private static readonly CallbackList LateUpdates = new(Callbacks.OnLateUpdate);
    private static readonly List<Component> ToStart = [];
    private static readonly List<Component> Starting = [];

    private static long _lastNumber;

    /// <summary>The number of live components. It keeps growing if the game leaks objects.</summary>
    public static int Count { get; private set; }

    public static long Created()
    {
        Count++;
        return ++_lastNumber;
    }

    /// <summary>Queues a component that was enabled for the first time; it is started in the next callback phase.</summary>
    public static void QueueStart(Component component) => ToStart.Add(component);

    public static void Destroyed(Component component)
    {
        Count--;
        FixedSteps.HasDestroyed = Updates.HasDestroyed = LateUpdates.HasDestroyed = true;
    }

    public static void RunFixedSteps() => Run(FixedSteps);

    public static void RunUpdates() => Run(Updates);

    public static void RunLateUpdates() => Run(LateUpdates);

    private static void Run(CallbackList list)
    {
        if (ToStart.Count > 0)
            Start();

        list.Run();
    }

    private static void Start()
    {
        Starting.AddRange(ToStart);
        ToStart.Clear();
        Starting.Sort(CallbackList.ByOrder);
        foreach (var component in Starting)
        {
            if (!component.IsOn || component.IsStarted) // switched off meanwhile, or off and on again
                continue;

            component.Start();
            FixedSteps.AddIfCalled(component);
            Updates.AddIfCalled(component);
            LateUpdates.AddIfCalled(component);
        }

        Starting.Clear();
    }
}
