namespace Korvu.Gameplay;

public class FullCatalogCard(CardID id, Card card, PlayfabCardData playfabData, LocalCardData localCardData)
{
    public CardID id = id;
    public Card card = card;
    public PlayfabCardData playfabData = playfabData;
    public LocalCardData localCardData = localCardData;
}
