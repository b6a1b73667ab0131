namespace Korvu.Gameplay;

/// <summary>
/// The texts and pictures of a card. <see cref="name"/> is the English name. The other texts are stored as text ids.
/// </summary>
public class LocalCardData
{
    public int currentID;
    public string name = "";
    public string locName = "";
    public string locDescription = "";
    public string cardPortrait = "";
    public string cardBackGroundImage = "";
    public string description = "";
    public CardVisuals visuals = new();
}
