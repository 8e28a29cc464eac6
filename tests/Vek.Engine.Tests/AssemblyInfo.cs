// The engine, its scenes and its registries are process-wide state.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
