namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>
    /// Hides the text until <see cref="UILocLabelBase.TextState"/> is <see cref="TextStates.AllTextShown"/>.
    /// </summary>
    Instant = 3,
}
