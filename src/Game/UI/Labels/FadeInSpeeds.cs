namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>
    /// The label does not fade in by itself. The code that sets this speed also has to show the text.
    /// </summary>
    Instant = 3,
}
