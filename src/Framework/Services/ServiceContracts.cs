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

/// <summary>If a message begins with "!", the loading screen shows no other message.</summary>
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
