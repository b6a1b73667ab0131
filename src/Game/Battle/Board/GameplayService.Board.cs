namespace Korvu.Gameplay;

// The battle screen and its settings.
public sealed partial class GameplayService
{
    public static CardAnimator cardAnimationSettings = CardAnimator.Shipped;
    public static ColorLibrary colorLibrary = new();

    /// <summary>The battle screen, or null if there is none.</summary>
    public static GameplayUIManager? gameplayUIManager =>
        HasInstance ? Instance!.battleScreen as GameplayUIManager : null;
}
