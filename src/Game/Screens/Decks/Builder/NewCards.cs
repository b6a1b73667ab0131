using System.Globalization;
using Quorvell.Data;

namespace Korvu.Game.Screens.Decks;

/// <summary>The cards that the player has received since the last visit to the deck builder.</summary>
static class NewCards
{
    const string LatestSeenPurchaseDateKey = "DeckBuilding_LatestCard";

    static DateTime LatestPurchaseDate => CardService.instance.inventoryCards.allInventoryDataList.Max(
        static card => card.playfabInventoryCardData!.PurchaseDate) ?? default;

    /// <summary>Before the first visit to the deck builder, no card counts as new.</summary>
    public static bool Contains(FullInventoryCard card) =>
        DateTime.TryParse(KeyedPlayerPrefs.Instance.ReadKeyedString(LatestSeenPurchaseDateKey),
            CultureInfo.InvariantCulture,
            DateTimeStyles.RoundtripKind, out var latestSeenPurchaseDate)
        && card.playfabInventoryCardData!.PurchaseDate > latestSeenPurchaseDate;

    public static void MarkAllSeen() =>
        // The current time would be wrong, because the device's clock may differ from the server's.
        KeyedPlayerPrefs.Instance.WriteKey(LatestSeenPurchaseDateKey, LatestPurchaseDate.ToString("O"));
}
