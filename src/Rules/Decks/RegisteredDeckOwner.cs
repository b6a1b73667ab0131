using Korvu.Records.Content;
using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>
/// Stands for a player whose deck the referee checks before a match. The referee does not know which cards the player
/// owns, so all cards count as owned.
/// </summary>
public sealed class RegisteredDeckOwner(
    IMatchEnvironment environment, GameTables tables, Korvu_LocalData look) : IDeckOwner
{
    /// <summary>Stands for a missing card set, because 0 is the id of a real one.</summary>
    const int NoCardSet = -1;

    int IDeckOwner.MaxNumCardsInDeck => tables.MatchSettings.MaxNumCardsInDeck;

    /// <summary>Returns the cards that the player may use in the match.</summary>
    public static IEnumerable<CardID> SelectAllowedCards(
        CardID[] cards, Korvu_LocalData? look, IMatchEnvironment environment, GameTables tables)
    {
        // The referee does not know the creature's discipline, so it is taken from the first card that has one.
        var discipline = cards.Select(card => environment.GetFullCatalogCard(card)?.card.cardSetID ?? NoCardSet)
            .FirstOrDefault(static cardSet => Enum.IsDefined((DisciplineEnum)cardSet), NoCardSet);
        var owner = new RegisteredDeckOwner(
            environment, tables, new Korvu_LocalData(look ?? new()) { disciplineID = discipline });
        var deck = new Deck(look?.id ?? 0, cards.Take(tables.MatchSettings.MaxNumCardsInDeck));
        if (!deck.IsValid(owner))
            DeckValidation.RemoveAllOffendingCardsFromDeck(deck, owner);
        return deck.cards.SelectMany(static entry => Enumerable.Repeat(entry.id, entry.amount));
    }

    Card? IDeckOwner.GetCard(CardID id) => environment.GetFullCatalogCard(id)?.card;

    bool IDeckOwner.OwnsCard(int cardId) => true;

    KavomariCharacterPlayfabData? IDeckOwner.GetKorvu(int korvuID) => null;

    Korvu_LocalData? IDeckOwner.GetKorvuLook(int korvuID) => look;

    int IDeckOwner.GetCardSetIDFromTrait(string _trait) =>
        tables.CardSets.allCardSets.Find(set => set.name == _trait)?.currentId ?? NoCardSet;

    IReadOnlyList<KorvuPowerPlayfabData> IDeckOwner.GetPowers(List<int> traitCardSetIds) => [];

    void IDeckOwner.LogInfo(string message) => environment.LogInfo(message);
}
