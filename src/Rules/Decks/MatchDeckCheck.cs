using Korvu.Records.Content;
using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>Selects the allowed cards of a player's deck before a match.</summary>
public static class MatchDeckCheck
{
    const int NoCardSetId = -1;

    public static IEnumerable<CardID> SelectAllowedCards(
        CardID[] cards, Korvu_LocalData? look, IMatchEnvironment environment, GameTables tables)
    {
        // The player may have chosen another discipline for the Korvu than look.disciplineID. The cards show which one.
        var disciplineId = cards
            .Select(cardId => environment.GetFullCatalogCard(cardId)?.card.cardSetID ?? NoCardSetId)
            .FirstOrDefault(static cardSetId => Enum.IsDefined((DisciplineEnum)cardSetId), NoCardSetId);
        var owner = new DeckOwner(
            environment, tables, new Korvu_LocalData(look ?? new()) { disciplineID = disciplineId });
        var deck = new Deck(look?.id ?? 0, cards.Take(tables.MatchSettings.MaxNumCardsInDeck));
        if (!deck.IsValid(owner))
            DeckValidation.RemoveAllOffendingCardsFromDeck(deck, owner);
        return deck.cards.SelectMany(static entry => Enumerable.Repeat(entry.id, entry.amount));
    }

    sealed class DeckOwner(IMatchEnvironment environment, GameTables tables, Korvu_LocalData look) : IDeckOwner
    {
        public int MaxNumCardsInDeck => tables.MatchSettings.MaxNumCardsInDeck;

        public Card? GetCard(CardID id) => environment.GetFullCatalogCard(id)?.card;

        // Which cards the player owns is unknown, so all cards count as owned.
        public bool OwnsCard(int cardId) => true;

        public KavomariCharacterPlayfabData? GetKorvu(int korvuID) => null;

        public Korvu_LocalData? GetKorvuLook(int korvuID) => look;

        public int GetCardSetIDFromTrait(string _trait) =>
            tables.CardSets.allCardSets.Find(set => set.name == _trait)?.currentId ?? NoCardSetId;

        public IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitIds) => [];

        public void LogInfo(string message) => environment.LogInfo(message);
    }
}
