using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>What a deck is checked against: the game's cards, and what the player owns of them.</summary>
public interface IDeckOwner
{
    int MaxNumCardsInDeck { get; }

    /// <summary>The definition of a card, or none when the catalogue lacks it.</summary>
    Card? GetCard(CardID id);

    /// <summary>Whether the player owns any copy of the card, standard or gold.</summary>
    bool OwnsCard(int cardId);

    /// <summary>The record of an owned creature, or none.</summary>
    KavomariCharacterPlayfabData? GetKorvu(int korvuID);

    /// <summary>The look of an owned creature whose record is not there yet, or none.</summary>
    Korvu_LocalData? GetKorvuLook(int korvuID);

    /// <summary>The card set that a trait value names; 0 when there is none.</summary>
    int GetCardSetIDFromTrait(string _trait);

    /// <summary>The powers that these trait card sets grant, in trait order.</summary>
    IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitCardSets);

    void LogInfo(string message);
}
