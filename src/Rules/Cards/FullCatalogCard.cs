namespace Korvu.Gameplay;

/// <summary>An entry of the card catalogue. The standard and the gold version of a card are two entries.</summary>
public class FullCatalogCard(CardID id, Card card, PlayfabCardData playfabData, LocalCardData localCardData)
{
    public CardID id = id;
    public Card card = card;
    public PlayfabCardData playfabData = playfabData;
    public LocalCardData localCardData = localCardData;
}
