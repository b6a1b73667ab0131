/*
 * Waits in a routine, without blocking the frames, until the preparation task has ended, and then
 * loads the next scene.
 */
namespace Korvu.Game.Startup;

/// <summary>Loads the initialisation scene as soon as everything is prepared.</summary>
public sealed class LaunchHandler : Component
{
    public string initializationScene = "";

    public float asyncLoadDelay = 0.1f;

    public Task Preparation { get; set; } = Task.CompletedTask;

    protected override void Start() => StartRoutine(Launch());

    IEnumerator Launch()
    {
        // GameStarter sets the delay to 0, which skips this wait entirely.
        if (asyncLoadDelay > 0)
            yield return Wait.Seconds(asyncLoadDelay);
        while (!Preparation.IsCompleted)
            yield return null;
        World.LoadScene(initializationScene);
    }
}
