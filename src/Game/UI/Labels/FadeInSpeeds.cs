namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>
    /// The whole text appears at once, when other code sets <see cref="UILocLabelBase.TextState"/> to
    /// <see cref="TextStates.AllTextShown"/>.
    /// </summary>
    Instant = 3,
}
