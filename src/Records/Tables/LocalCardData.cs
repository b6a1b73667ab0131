namespace Korvu.Gameplay;

/// <summary>
/// The pictures and texts of a card. Texts are stored as text ids, except <see cref="name"/>, the English name.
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
    public CardVisualEffects visuals = new();
}
