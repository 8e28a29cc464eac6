using System.Runtime.CompilerServices;

[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: InternalsVisibleTo("Grimtread.Client.Tests")]
