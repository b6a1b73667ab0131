namespace Korvu.Gameplay;

public sealed partial class GameplayService
{
    public static CardAnimator cardAnimationSettings = CardAnimator.ShippedSettings;
    public static ColorLibrary colorLibrary = new();

    public static GameplayUIManager? gameplayUIManager =>
        HasInstance ? Instance!.battleScreen as GameplayUIManager : null;
}
