namespace Quorvell.GameFramework;

/// <summary>
/// Marks a class with a single instance that exists as long as the game. The interfaces below add two phases of
/// initialisation. If a class implements several of them, only the first one in this order is used:
/// <see cref="IServiceAsync"/>, <see cref="IServiceCoroutine"/>, <see cref="IServiceStandard"/>.
/// </summary>
public interface IService;

/// <summary>A service whose initialisation is complete when its methods return.</summary>
public interface IServiceStandard : IService
{
    /// <summary>The first phase. Called when all services that this one depends on have completed it.</summary>
    void InitEssentials();

    /// <summary>The second phase. Called when all services have completed the first phase.</summary>
    void InitFinal();
}

/// <summary>
/// A service whose initialisation takes time. To report a failure, it must throw an exception: a cancelled task counts
/// as completed.
/// </summary>
public interface IServiceAsync : IServiceLoadingMessage
{
    Task InitEssentials();

    Task InitFinal();
}

public interface IServiceCoroutine : IServiceLoadingMessage
{
    IEnumerator InitEssentials();

    IEnumerator InitFinal();
}

/// <summary>
/// Provides a text for the loading screen while the service is being initialised. A text that begins with "!" replaces
/// those of all other services.
/// </summary>
public interface IServiceLoadingMessage : IService
{
    string? EssentialsLoadingMessage { get; }

    string? FinalLoadingMessage { get; }
}

/// <summary>A service that reports its progress to the loading screen.</summary>
public interface ILoadingScreenService
{
    string? LoadingScreenMessage { get; }

    /// <summary>From 0 to 1.</summary>
    float PercentComplete { get; }
}
