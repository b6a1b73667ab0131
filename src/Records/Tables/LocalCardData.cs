namespace Korvu.Gameplay;

/// <summary>What the game adds to a card of the catalogue: texts and pictures.</summary>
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
