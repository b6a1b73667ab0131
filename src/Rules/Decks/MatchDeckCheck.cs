using Korvu.Records.Content;
using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>Selects the allowed cards of a player's deck before a match.</summary>
public sealed class MatchDeckCheck(
    IMatchEnvironment environment, GameTables tables, Korvu_LocalData look) : IDeckOwner
{
    const int NoCardSetId = -1;

    int IDeckOwner.MaxNumCardsInDeck => tables.MatchSettings.MaxNumCardsInDeck;

    public static IEnumerable<CardID> SelectAllowedCards(
        CardID[] cards, Korvu_LocalData? look, IMatchEnvironment environment, GameTables tables)
    {
        // look.disciplineID can differ from the deck's discipline.
        var disciplineId = cards
            .Select(cardId => environment.GetFullCatalogCard(cardId)?.card.cardSetID ?? NoCardSetId)
            .FirstOrDefault(static cardSetId => Enum.IsDefined((DisciplineEnum)cardSetId), NoCardSetId);
        var owner = new MatchDeckCheck(
            environment, tables, new Korvu_LocalData(look ?? new()) { disciplineID = disciplineId });
        var deck = new Deck(look?.id ?? 0, cards.Take(tables.MatchSettings.MaxNumCardsInDeck));
        if (!deck.IsValid(owner))
            DeckValidation.RemoveAllOffendingCardsFromDeck(deck, owner);
        return deck.cards.SelectMany(static entry => Enumerable.Repeat(entry.id, entry.amount));
    }

    Card? IDeckOwner.GetCard(CardID id) => environment.GetFullCatalogCard(id)?.card;

    // Which cards the player owns is unknown, so all cards count as owned.
    bool IDeckOwner.OwnsCard(int cardId) => true;

    KavomariCharacterPlayfabData? IDeckOwner.GetKorvu(int korvuID) => null;

    Korvu_LocalData? IDeckOwner.GetKorvuLook(int korvuID) => look;

    int IDeckOwner.GetCardSetIDFromTrait(string _trait) =>
        tables.CardSets.allCardSets.Find(set => set.name == _trait)?.currentId ?? NoCardSetId;

    IReadOnlyList<KorvuPowerPlayfabData> IDeckOwner.GetPowers(List<int> traitCardSetIds) => [];

    void IDeckOwner.LogInfo(string message) => environment.LogInfo(message);
}
