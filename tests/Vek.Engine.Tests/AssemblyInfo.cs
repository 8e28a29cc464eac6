// The engine, its scenes and its registries are one for the process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
