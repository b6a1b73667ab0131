using Korvu.Records.Content;
using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>
/// The owner of a deck that is registered for a match. The referee only knows the look of the creature, so he takes the
/// discipline from the first card that has one. He does not know which cards the player owns, so all count as owned.
/// </summary>
public sealed class RegisteredDeckOwner(
    IMatchEnvironment environment, GameTables tables, Korvu_LocalData look) : IDeckOwner
{
    /// <summary>Means that there is no card set. 0 is the set of the cards that no deck may contain.</summary>
    const int None = -1;

    int IDeckOwner.MaxNumCardsInDeck => tables.MatchSettings.MaxNumCardsInDeck;

    /// <summary>Returns the cards that the player may use. The others are left out, and the match goes on.</summary>
    public static IEnumerable<CardID> SelectAllowedCards(
        CardID[] cards, Korvu_LocalData? look, IMatchEnvironment environment, GameTables tables)
    {
        var discipline = cards.Select(card => environment.GetFullCatalogCard(card)?.card.cardSetID ?? None)
            .FirstOrDefault(static set => Enum.IsDefined((DisciplineEnum)set), None);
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
        tables.CardSets.allCardSets.Find(set => set.name == _trait)?.currentId ?? None;

    IReadOnlyList<KorvuPowerPlayfabData> IDeckOwner.GetPowers(List<int> traitCardSets) => [];

    void IDeckOwner.LogInfo(string message) => environment.LogInfo(message);
}
