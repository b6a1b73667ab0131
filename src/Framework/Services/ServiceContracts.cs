namespace Quorvell.GameFramework;

/// <summary>
/// Marks a class of which the game has one object for its whole run. By itself it has nothing to initialise;
/// the contracts below add the two phases, and where a class has several, the task comes before the routine and that
/// before the plain one.
/// </summary>
public interface IService;

/// <summary>A service that is ready as soon as its calls return.</summary>
public interface IServiceStandard : IService
{
    /// <summary>Runs once all services that the class depends on have had theirs.</summary>
    void InitEssentials();

    /// <summary>Runs once every service has had the first phase.</summary>
    void InitFinal();
}

/// <summary>A service that takes its time. To fail, it throws: a cancelled task passes for a finished one.</summary>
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
/// What the loading screen may say while the service is busy. A text that begins with "!" stands alone.
/// </summary>
public interface IServiceLoadingMessage : IService
{
    string? EssentialsLoadingMessage { get; }

    string? FinalLoadingMessage { get; }
}

/// <summary>A service that reports its own progress to the loading screen.</summary>
public interface ILoadingScreenService
{
    string? LoadingScreenMessage { get; }

    /// <summary>From 0 to 1.</summary>
    float PercentComplete { get; }
}
