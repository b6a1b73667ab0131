// The game has one event bus and one set of services for each process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
