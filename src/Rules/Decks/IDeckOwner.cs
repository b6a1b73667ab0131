using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>What the rules for decks need to know: the cards of the game, and what the player owns.</summary>
public interface IDeckOwner
{
    int MaxNumCardsInDeck { get; }

    /// <summary>The definition of a card. Null if the catalogue lacks it.</summary>
    Card? GetCard(CardID id);

    /// <summary>Whether the player owns any copy of the card, standard or gold.</summary>
    bool OwnsCard(int cardId);

    /// <summary>A creature that the player owns.</summary>
    KavomariCharacterPlayfabData? GetKorvu(int korvuID);

    /// <summary>The look of a creature that the player owns, but that has not been loaded yet.</summary>
    Korvu_LocalData? GetKorvuLook(int korvuID);

    /// <summary>The card set that belongs to a trait, such as a hat. 0 if there is none.</summary>
    int GetCardSetIDFromTrait(string _trait);

    /// <summary>The powers that traits grant, in the order of the traits.</summary>
    IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitCardSets);

    void LogInfo(string message);
}
