using Korvu.Engine.Scenes;

namespace Korvu.Game.Startup;

/// <summary>The first component of the first scene: it opens the scene that starts the game.</summary>
public sealed class LaunchHandler : Component
{
    public string initializationScene = "";

    /// <summary>Seconds before the next scene begins to load.</summary>
    public float asyncLoadDelay = 0.1f;

    protected override void Start() => StartRoutine(Launch());

    IEnumerator Launch()
    {
        if (asyncLoadDelay > 0)
            yield return Wait.Seconds(asyncLoadDelay);
        World.Load(initializationScene);
    }
}
