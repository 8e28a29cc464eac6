[assembly: CollectionBehavior(DisableTestParallelization = true)] // the engine, its registries and the event bus are process-wide
