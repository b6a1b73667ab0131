// The framework has one event bus and one set of services per process, so its tests run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
