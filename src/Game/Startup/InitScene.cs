using Korvu.Engine.Scenes;
using Quorvell.GameFramework;

namespace Korvu.Game.Startup;

/// <summary>The first scene. It holds nothing but what starts the game.</summary>
public static class InitScene
{
    public const string Name = "Scn_Init";

    /// <summary>Begins a game in a new world.</summary>
    public static void Open(World world)
    {
        GameFrameworkBootstrapper.ResetStatics();
        world.Register(Name, _ => new SceneObject("Bootstrapper").Add<GameFrameworkBootstrapper>(start => start.GameSettings = Settings.Create()));
        world.Load(Name);
    }
}
