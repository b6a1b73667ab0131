namespace Quorvell.GameFramework;

/// <summary>Marks a class whose single instance exists as long as the game runs.</summary>
public interface IService;

public interface IServiceStandard : IService
{
    /// <summary>Called when all services that this service depends on have completed their InitEssentials.</summary>
    void InitEssentials();

    /// <summary>Called when all services of the game have completed their InitEssentials.</summary>
    void InitFinal();
}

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
/// The loading screen shows the messages of all services that are loading. A message that begins with "!" replaces the
/// others.
/// </summary>
public interface IServiceLoadingMessage : IService
{
    string? EssentialsLoadingMessage { get; }

    string? FinalLoadingMessage { get; }
}

public interface ILoadingScreenService
{
    string? LoadingScreenMessage { get; }

    /// <summary>From 0 to 1.</summary>
    float PercentComplete { get; }
}
