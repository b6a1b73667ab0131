namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>The fade does not run by itself. Whoever sets this speed also shows the text.</summary>
    Instant = 3,
}
