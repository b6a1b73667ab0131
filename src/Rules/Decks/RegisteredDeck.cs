using Korvu.Records.Content;
using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>
/// Checks the deck of another player for the referee. He knows the creature by its look. He takes the discipline from
/// the first card that has one, and does not know what the player owns.
/// </summary>
public sealed class RegisteredDeck(IMatchEnvironment environment, GameTables tables, Korvu_LocalData look) : IDeckOwner
{
    /// <summary>Stands for no card set. It is not 0, since that is the set of cards that belong in no deck.</summary>
    const int None = -1;

    int IDeckOwner.MaxNumCardsInDeck => tables.MatchSettings.MaxNumCardsInDeck;

    /// <summary>Finds the cards that the player may use. The others are left out, and the match goes on.</summary>
    public static IEnumerable<CardID> Admit(
        CardID[] cards, Korvu_LocalData? look, IMatchEnvironment environment, GameTables tables)
    {
        var discipline = cards.Select(card => environment.GetFullCatalogCard(card)?.card.cardSetID ?? None)
            .FirstOrDefault(static set => Enum.IsDefined((DisciplineEnum)set), None);
        var owner = new RegisteredDeck(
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
