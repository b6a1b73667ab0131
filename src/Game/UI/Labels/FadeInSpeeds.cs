namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>
    /// The text stays hidden until <see cref="UILocLabelBase.TextState"/> is set to
    /// <see cref="TextStates.AllTextShown"/>.
    /// </summary>
    Instant = 3,
}
