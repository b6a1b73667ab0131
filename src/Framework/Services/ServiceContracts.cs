namespace Quorvell.GameFramework;

/// <summary>
/// Marks a class with a single instance, which exists as long as the game runs. A class that must be initialised
/// implements <see cref="IServiceStandard"/>, <see cref="IServiceAsync"/> or <see cref="IServiceCoroutine"/>.
/// </summary>
public interface IService;

/// <summary>A service whose initialisation is complete when its methods return.</summary>
public interface IServiceStandard : IService
{
    /// <summary>The first phase. The services that this one depends on have already completed it.</summary>
    void InitEssentials();

    /// <summary>The second phase. All services have already completed the first one.</summary>
    void InitFinal();
}

/// <summary>A service whose initialisation takes time. A cancelled task counts as completed.</summary>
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
/// A service with texts for the loading screen, one for each phase of its initialisation. If a text begins with "!",
/// the loading screen shows no other texts.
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
