namespace Korvu.Game.Screens.Flow;

public static class SceneNames
{
    /// <summary>The first scene, which shows the splash screen.</summary>
    public const string launch = "Scn_Launch";

    /// <summary>The scene that starts the services.</summary>
    public const string init = "Scn_Init";

    /// <summary>The scene behind the menus.</summary>
    public const string lobby = "Scn_Lobby";

    public const string battle = "Scn_Battle";

    public const string ftueArena = "Scn_FTUEArena";
}
