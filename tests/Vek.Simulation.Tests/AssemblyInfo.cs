// The clock, the log and the registries are process-wide state.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
