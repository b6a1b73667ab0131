namespace Korvu.Game.PlayerData;

/// <summary>The copies that the player owns of one card, and what that card is.</summary>
public sealed class FullInventoryCard(PlayFabInventoryCardData? playfabInventoryCardData, FullCatalogCard catalogCard)
{
    /// <summary>The server client's own record, so that a changed count shows there too; none for a card that is not owned.</summary>
    public PlayFabInventoryCardData? playfabInventoryCardData = playfabInventoryCardData;

    public FullCatalogCard catalogCard = catalogCard;
}
