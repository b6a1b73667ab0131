// Tests cannot run in parallel, because all games in a process share one event bus and one set of services.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
