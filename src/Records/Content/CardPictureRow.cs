namespace Korvu.Records.Content;

/// <summary>
/// How the picture of a card is staged. What is left out follows from the card's set, its type and its number.
/// </summary>
public sealed class CardPictureRow
{
    /// <summary>What a creature does, or how a thing moves that is there alone.</summary>
    public string pose = "";

    /// <summary>What its face tells.</summary>
    public string mood = "";

    /// <summary>
    /// What it is about, the most important first, with blanks between: emoji, names of icons, or of models with an
    /// asterisk.
    /// </summary>
    public string props = "";

    /// <summary>A large thing at its back.</summary>
    public string behind = "";

    /// <summary>Small things in the air.</summary>
    public string around = "";

    /// <summary>Trait values that the creature wears besides the one of its set.</summary>
    public string look = "";
}
