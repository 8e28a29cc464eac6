// The local player, the registries and the art are process-wide state.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
