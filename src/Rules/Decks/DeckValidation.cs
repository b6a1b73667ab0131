namespace Varnkit;

public static class DeckValidation
{
    public static bool IsDeckValid(Deck _deck, IDeckOwner owner) =>
        IsDeckAtCapacity(_deck, owner)
        && AreAllDeckCardsUnderLimits(_deck, owner)
        && AreAllDeckCardsOwned(_deck, owner)
        && AreAllCardsValidForOurKorvu(_deck, owner);

    public static bool IsDeckAtCapacity(Deck _deck, IDeckOwner owner) =>
        _deck.GetNumCards() == owner.MaxNumCardsInDeck;

    public static DeckValidationCheckResult AreAllDeckCardsUnderLimits(Deck _deck, IDeckOwner owner) =>
        CheckCards(_deck, entry => _deck.GetNumCardsOfID(entry.id.id) <= GetMaxCopies(entry.id, owner));

    public static DeckValidationCheckResult AreAllDeckCardsOwned(Deck _deck, IDeckOwner owner) =>
        CheckCards(_deck, entry => owner.OwnsCard(entry.id.id));

    public static DeckValidationCheckResult AreAllCardsValidForOurKorvu(Deck _deck, IDeckOwner owner)
    {
        var allowedSetIds = GetAllowedCardSetIds(_deck.kavomariID, owner);
        return CheckCards(
            _deck, entry => owner.GetCard(entry.id) is { } card && allowedSetIds.Contains(card.cardSetID));
    }

    /// <summary>Does not save the deck, which may have too few cards afterwards.</summary>
    /// <returns>Always true, even if the deck is still invalid.</returns>
    public static bool RemoveAllOffendingCardsFromDeck(Deck _deck, IDeckOwner owner)
    {
        var oldCardCount = _deck.GetNumCards();
        foreach (var cardId in AreAllDeckCardsOwned(_deck, owner).OffendingCardIds) _deck.RemoveCards(cardId);
        foreach (var cardId in AreAllCardsValidForOurKorvu(_deck, owner).OffendingCardIds) _deck.RemoveCards(cardId);
        foreach (var cardId in AreAllDeckCardsUnderLimits(_deck, owner).OffendingCardIds)
            while (_deck.GetNumCardsOfID(cardId.id) > GetMaxCopies(cardId, owner))
                _deck.RemoveCard(cardId.id);

        owner.LogInfo(
            $"The Deck {_deck.name} was found to be invalid; {oldCardCount - _deck.GetNumCards()} cards were removed");
        return true;
    }

    static DeckValidationCheckResult CheckCards(Deck deck, Func<DeckEntry, bool> isAllowed) =>
        new([.. deck.cards.Where(entry => !isAllowed(entry)).Select(entry => entry.id)]);

    static int GetMaxCopies(CardID cardId, IDeckOwner owner) => owner.GetCard(cardId)?.maxCopies ?? 0;

    /// <summary>A Korvu can use one card set for its discipline and one for each trait, such as its hat.</summary>
    static List<int> GetAllowedCardSetIds(int korvuID, IDeckOwner owner)
    {
        if (owner.GetKorvu(korvuID) is { } korvu) return [.. korvu.kavomariAttributes, korvu.diciplineID];
        // Without a record of the Korvu, its traits and discipline follow from its look.
        if (owner.GetKorvuLook(korvuID) is not { } look) return [];
        return [.. look.GetTraitNames().Select(owner.GetCardSetIDFromTrait), look.disciplineID];
    }
}
