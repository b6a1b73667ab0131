using System.Globalization;
using Quorvell.Data;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// The cards that the player has received since the last visit to the deck builder. Their dates come from the server,
/// so the clock of the device does not matter.
/// </summary>
static class NewCards
{
    const string Key = "DeckBuilding_LatestCard";

    static DateTime LatestPurchaseDate => CardService.instance.inventoryCards.allInventoryDataList.Max(
        static card => card.playfabInventoryCardData!.PurchaseDate) ?? default;

    /// <summary>Before the first visit to the deck builder, no card counts as new.</summary>
    public static bool Contains(FullInventoryCard card) =>
        DateTime.TryParse(KeyedPlayerPrefs.Instance.ReadKeyedString(Key), CultureInfo.InvariantCulture,
            DateTimeStyles.RoundtripKind, out var lastSeenDate)
        && card.playfabInventoryCardData!.PurchaseDate > lastSeenDate;

    public static void MarkSeen() => KeyedPlayerPrefs.Instance.WriteKey(Key, LatestPurchaseDate.ToString("O"));
}
