namespace Korvu.Records.Content;

/// <summary>
/// What a card's picture shows: a creature with objects, or objects alone. Without a pose, a creature holds up the
/// card's icon.
/// </summary>
public sealed class CardPictureRow
{
    /// <summary>
    /// What the creature does, such as "Jump". A motion of objects, such as "Fly", makes a picture without a creature.
    /// </summary>
    public string pose = "";

    /// <summary>The creature's facial expression.</summary>
    public string mood = "";

    /// <summary>
    /// The main objects, separated by spaces: emoji, names of icons, or names of models after an asterisk, such as
    /// "*duck".
    /// </summary>
    public string props = "";

    /// <summary>A large object behind the creature.</summary>
    public string behind = "";

    /// <summary>Small objects near the edges of the picture.</summary>
    public string around = "";

    /// <summary>The names of the creature's traits. It also has the trait of the card's set.</summary>
    public string look = "";
}
