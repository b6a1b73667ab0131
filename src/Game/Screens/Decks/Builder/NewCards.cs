using System.Globalization;
using Quorvell.Data;

namespace Korvu.Game.Screens.Decks;

/// <summary>The cards that the player has won since he last built a deck. Only the server's times are compared, whatever the device's clock says.</summary>
static class NewCards
{
    const string Key = "DeckBuilding_LatestCard";

    static DateTime Latest => CardService.instance.inventoryCards.allInventoryDataList.Max(static card => card.playfabInventoryCardData!.PurchaseDate) ?? default;

    /// <summary>Whoever has never built a deck knows none of his cards, and need not be told.</summary>
    public static bool Contains(FullInventoryCard card) =>
        DateTime.TryParse(KeyedPlayerPrefs.Instance.ReadKeyedString(Key), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var seen)
        && card.playfabInventoryCardData!.PurchaseDate > seen;

    public static void MarkSeen() => KeyedPlayerPrefs.Instance.WriteKey(Key, Latest.ToString("O"));
}
