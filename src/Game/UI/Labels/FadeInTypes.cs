namespace Korvu.Game.UI.Labels;

public enum FadeInTypes
{
    /// <summary>One character after the other.</summary>
    Typewriter = 0,

    /// <summary>A soft edge moves through the text.</summary>
    Fade = 1,
}
