namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>Time does not move the fade; whoever chose this shows the text.</summary>
    Instant = 3,
}
