// Tests run one after another, because they share one event bus and one set of services.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
