namespace Korvu.Game.Screens.Flow;

public static class SceneNames
{
    /// <summary>The very first one.</summary>
    public const string launch = "Scn_Launch";

    /// <summary>Starts the game.</summary>
    public const string init = "Scn_Init";

    /// <summary>The menus.</summary>
    public const string lobby = "Scn_Lobby";

    /// <summary>A match.</summary>
    public const string battle = "Scn_Battle";

    /// <summary>The match that teaches the game.</summary>
    public const string ftueArena = "Scn_FTUEArena";
}
