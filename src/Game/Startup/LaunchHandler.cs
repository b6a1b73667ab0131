namespace Korvu.Game.Startup;

/// <summary>The first component of the first scene: it opens the scene that starts the game.</summary>
public sealed class LaunchHandler : Component
{
    public string initializationScene = "";

    /// <summary>Seconds before the next scene begins to load.</summary>
    public float asyncLoadDelay = 0.1f;

    /// <summary>
    /// What runs on other threads and has to end before the next scene, so that this one need not stand still for it.
    /// </summary>
    public Task Preparation { get; set; } = Task.CompletedTask;

    protected override void Start() => StartRoutine(Launch());

    IEnumerator Launch()
    {
        if (asyncLoadDelay > 0)
            yield return Wait.Seconds(asyncLoadDelay);
        while (!Preparation.IsCompleted)
            yield return null;
        World.Load(initializationScene);
    }
}
