namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>
    /// The text does not fade in. It stays hidden, and then appears at once when other code sets
    /// <see cref="UILocLabelBase.TextState"/> to <see cref="TextStates.AllTextShown"/>.
    /// </summary>
    Instant = 3,
}
