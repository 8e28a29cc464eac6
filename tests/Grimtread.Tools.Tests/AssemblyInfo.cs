// The folder of the content and the sprites belong to the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
