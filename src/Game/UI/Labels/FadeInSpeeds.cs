namespace Korvu.Game.UI.Labels;

public enum FadeInSpeeds
{
    Normal = 0,
    Slow = 1,
    Fast = 2,

    /// <summary>The text stays hidden until other code shows it.</summary>
    Instant = 3,
}
