// All tests share the framework's events and services, so they run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
