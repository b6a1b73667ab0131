namespace Korvu.Gameplay;

// What the battle screen brings along.
public sealed partial class GameplayService
{
    public static CardAnimator cardAnimationSettings = CardAnimator.Shipped;
    public static ColorLibrary colorLibrary = new();

    /// <summary>The battle that the player sees, or none.</summary>
    public static GameplayUIManager? gameplayUIManager => HasInstance ? Instance!.battleScreen as GameplayUIManager : null;
}
