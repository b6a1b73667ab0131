/*
 * Works directly on the list of rows it is given, so Add and Remove change the player's record
 * itself. A card has one row at most, found by its id, and loses it when both counts reach zero.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>The cards that a player owns. Each row counts the standard and the gold copies of one card.</summary>
public readonly struct CardCollection(List<PlayFabInventoryCardData> rows)
{
    public int Count(CardID card) => Find(card.id) is not { } row ? 0 : card.isGold ? row.countGold : row.countStandard;

    public bool ContainsAll(IEnumerable<CardID> cards)
    {
        // A lambda in a struct cannot capture the struct's own state, so it uses a copy, which
        // shares the same list.
        var collection = this;
        // Groups equal cards first: a deck with three copies of a card needs a count of at least
        // 3, not three times 1.
        return cards.CountBy(static card => card).All(cardCount => cardCount.Value <= collection.Count(cardCount.Key));
    }

    /// <summary>Returns a row that counts only the new copies.</summary>
    public PlayFabInventoryCardData Add(CardID card, int copyCount, bool isBaseDisciplineCard, DateTime now)
    {
        // Checked before a row is created, so a refused call leaves no empty row behind.
        ArgumentOutOfRangeException.ThrowIfLessThan(copyCount, 1);
        var row = Find(card.id);
        if (row == null)
            rows.Add(row = new PlayFabInventoryCardData
            {
                itemId = card.id,
                itemInstanceId = $"card-{card.id}",
                PurchaseDate = now,
                _isBaseDisciplineCard = isBaseDisciplineCard,
            });
        ChangeCount(row, card.isGold, copyCount);
        // With 2 standard copies owned and 1 added, the stored row says 3 and the returned one
        // says 1.
        var newCopies = new PlayFabInventoryCardData(row) { countStandard = 0, countGold = 0 };
        ChangeCount(newCopies, card.isGold, copyCount);
        return newCopies;
    }

    public void Remove(CardID card, int copies)
    {
        if (copies < 1 || Count(card) < copies)
            throw new Refusal("You do not own that many copies.");
        var row = Find(card.id)!;
        ChangeCount(row, card.isGold, -copies);
        if (row is { countStandard: 0, countGold: 0 })
            rows.Remove(row);
    }

    PlayFabInventoryCardData? Find(int cardId) => rows.Find(row => row.itemId == cardId);

    static void ChangeCount(PlayFabInventoryCardData row, bool isGold, int change)
    {
        if (isGold)
            row.countGold += change;
        else
            row.countStandard += change;
    }
}
