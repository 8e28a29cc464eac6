// The clock, the log and the registries belong to the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
