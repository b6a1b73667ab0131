namespace Korvu.Records.Content;

/// <summary>
/// The composition of a card's picture. Empty fields are filled automatically, depending on the card's set, type and
/// id.
/// </summary>
public sealed class CardPictureRow
{
    /// <summary>What the creature does. In a picture without a creature, how the object moves.</summary>
    public string pose = "";

    /// <summary>The creature's facial expression.</summary>
    public string mood = "";

    /// <summary>
    /// The objects in the picture, separated by spaces, the most important first: emoji, names of icons, or names of
    /// models with an asterisk.
    /// </summary>
    public string props = "";

    /// <summary>A large object behind the creature.</summary>
    public string behind = "";

    /// <summary>Small objects in the air.</summary>
    public string around = "";

    /// <summary>Traits that the creature has in addition to the one of the card's set.</summary>
    public string look = "";
}
