// The local player, the registries and the art belong to the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
