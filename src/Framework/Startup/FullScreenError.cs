namespace Korvu.Utilities;

/// <summary>Tells the player, over everything else, what keeps the game from going on.</summary>
public sealed class FullScreenError : Component
{
    public static string? CurrentMessage { get; private set; }

    public static void ShowErrorMessage(string _message)
    {
        CurrentMessage = _message;
        if (World.Current.Find<FullScreenError>() is null)
            new SceneObject("Fullscreen Error message").Add<FullScreenError>();
    }

    public static void ClearErrorMessage()
    {
        foreach (var shown in World.Current.FindAll<FullScreenError>().ToList())
            shown.Object.DestroyNow();
        CurrentMessage = null;
    }
}
