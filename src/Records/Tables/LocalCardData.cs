namespace Korvu.Gameplay;

/// <summary>The texts and pictures of a card.</summary>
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
