namespace Korvu.Game.UI.Labels;

public enum FadeInTypes
{
    Typewriter = 0,

    /// <summary>Like <see cref="Typewriter"/>, but each character appears gradually.</summary>
    Fade = 1,
}
