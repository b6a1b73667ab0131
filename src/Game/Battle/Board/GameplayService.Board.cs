namespace Korvu.Gameplay;

// The battle screen of the current match.
public sealed partial class GameplayService
{
    public static CardAnimator cardAnimationSettings = CardAnimator.Shipped;
    public static ColorLibrary colorLibrary = new();

    /// <summary>The visible battle screen, or null.</summary>
    public static GameplayUIManager? gameplayUIManager =>
        HasInstance ? Instance!.battleScreen as GameplayUIManager : null;
}
