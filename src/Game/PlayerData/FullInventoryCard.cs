namespace Korvu.Game.PlayerData;

/// <summary>A card of the catalogue with the copies that the player owns.</summary>
public sealed class FullInventoryCard(PlayFabInventoryCardData? playfabInventoryCardData, FullCatalogCard catalogCard)
{
    /// <summary>Null if the player has neither standard nor gold copies.</summary>
    public PlayFabInventoryCardData? playfabInventoryCardData = playfabInventoryCardData;

    public FullCatalogCard catalogCard = catalogCard;
}
