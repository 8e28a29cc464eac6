// The content root and the sprites are process-wide state.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
