namespace Varnkit;

/// <summary>Checks whether a deck may be played, and removes cards that are not allowed.</summary>
public static class DeckValidation
{
    public static bool IsDeckValid(Deck _deck, IDeckOwner owner) =>
        IsDeckAtCapacity(_deck, owner)
        && AreAllDeckCardsUnderLimits(_deck, owner)
        && AreAllDeckCardsOwned(_deck, owner)
        && AreAllCardsValidForOurKorvu(_deck, owner);

    public static bool IsDeckAtCapacity(Deck _deck, IDeckOwner owner) => _deck.GetNumCards() == owner.MaxNumCardsInDeck;

    public static DeckValidationCheckResult AreAllDeckCardsUnderLimits(Deck _deck, IDeckOwner owner) =>
        CheckCards(_deck, entry => _deck.GetNumCardsOfID(entry.id.id) <= MaxCopies(entry.id, owner));

    public static DeckValidationCheckResult AreAllDeckCardsOwned(Deck _deck, IDeckOwner owner) =>
        CheckCards(_deck, entry => owner.OwnsCard(entry.id.id));

    /// <summary>Each trait of a creature, such as its hat, allows one set of cards. So does its discipline.</summary>
    public static DeckValidationCheckResult AreAllCardsValidForOurKorvu(Deck _deck, IDeckOwner owner)
    {
        var allowedSets = GetAllowedCardSets(_deck.kavomariID, owner);
        return CheckCards(_deck, entry => owner.GetCard(entry.id) is { } card && allowedSets.Contains(card.cardSetID));
    }

    /// <summary>
    /// Removes cards that are not allowed. Afterwards the deck may be too small. The change is not saved.
    /// </summary>
    /// <returns>Always true.</returns>
    public static bool RemoveAllOffendingCardsFromDeck(Deck _deck, IDeckOwner owner)
    {
        var oldCount = _deck.GetNumCards();
        foreach (var id in AreAllDeckCardsOwned(_deck, owner).OffendingCardIds) _deck.RemoveCards(id);
        foreach (var id in AreAllCardsValidForOurKorvu(_deck, owner).OffendingCardIds) _deck.RemoveCards(id);
        foreach (var id in AreAllDeckCardsUnderLimits(_deck, owner).OffendingCardIds)
            while (_deck.GetNumCardsOfID(id.id) > MaxCopies(id, owner))
                _deck.RemoveCard(id.id);

        owner.LogInfo(
            $"The Deck {_deck.name} was found to be invalid; {oldCount - _deck.GetNumCards()} cards were removed");
        return true;
    }

    static DeckValidationCheckResult CheckCards(Deck deck, Func<DeckEntry, bool> isAllowed) =>
        new([.. deck.cards.Where(entry => !isAllowed(entry)).Select(entry => entry.id)]);

    static int MaxCopies(CardID id, IDeckOwner owner) => owner.GetCard(id)?.maxCopies ?? 0;

    static List<int> GetAllowedCardSets(int korvuID, IDeckOwner owner)
    {
        if (owner.GetKorvu(korvuID) is { } korvu) return [.. korvu.kavomariAttributes, korvu.diciplineID];
        if (owner.GetKorvuLook(korvuID) is not { } look) return [];
        return [.. look.GetTraitNames().Select(owner.GetCardSetIDFromTrait), look.disciplineID];
    }
}
