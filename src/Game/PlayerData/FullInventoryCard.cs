namespace Korvu.Game.PlayerData;

public sealed class FullInventoryCard(PlayFabInventoryCardData? playfabInventoryCardData, FullCatalogCard catalogCard)
{
    /// <summary>Null if the player owns no copy of the card.</summary>
    public PlayFabInventoryCardData? playfabInventoryCardData = playfabInventoryCardData;

    public FullCatalogCard catalogCard = catalogCard;
}
