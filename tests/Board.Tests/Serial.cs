// Tests run one after another, because they share the event bus and the services of this process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
