namespace Korvu.Game.Startup;

/// <summary>Waits until everything is prepared, and then loads the scene in which the game starts.</summary>
public sealed class LaunchHandler : Component
{
    public string initializationScene = "";

    /// <summary>The delay before the next scene is loaded, in seconds.</summary>
    public float asyncLoadDelay = 0.1f;

    /// <summary>Work on other threads that must be complete before the next scene is loaded.</summary>
    public Task Preparation { get; set; } = Task.CompletedTask;

    protected override void Start() => StartRoutine(Launch());

    IEnumerator Launch()
    {
        if (asyncLoadDelay > 0)
            yield return Wait.Seconds(asyncLoadDelay);
        while (!Preparation.IsCompleted)
            yield return null;
        World.LoadScene(initializationScene);
    }
}
