namespace Korvu.Records.Content;

/// <summary>Describes the picture of a card, which shows a Korvu with objects, or objects alone.</summary>
public sealed class CardPictureRow
{
    /// <summary>
    /// What the Korvu does, such as "Jump", or how objects move without a Korvu, such as "Fly". If empty, the Korvu
    /// holds up the card's icon.
    /// </summary>
    public string pose = "";

    /// <summary>The name of the Korvu's facial expression.</summary>
    public string mood = "Happy";

    /// <summary>
    /// The main objects, separated by spaces: emoji, names of icons, or names of models after an asterisk, such as
    /// "*duck".
    /// </summary>
    public string props = "";

    /// <summary>A large object behind the Korvu.</summary>
    public string behind = "";

    /// <summary>Small objects near the edges of the picture.</summary>
    public string around = "";

    /// <summary>The names of the Korvu's traits, in addition to the trait of the card's set.</summary>
    public string look = "";
}
