using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>Tells the rules for decks which cards exist and what the player owns.</summary>
public interface IDeckOwner
{
    int MaxNumCardsInDeck { get; }

    /// <summary>Returns null if the catalogue does not contain the card.</summary>
    Card? GetCard(CardID id);

    /// <summary>Whether the player owns any copy of the card, standard or gold.</summary>
    bool OwnsCard(int cardId);

    /// <summary>Returns null if the player does not own the creature, or if it has not been loaded yet.</summary>
    KavomariCharacterPlayfabData? GetKorvu(int korvuID);

    /// <summary>Returns what the creature looks like. Used if <see cref="GetKorvu"/> returns null.</summary>
    Korvu_LocalData? GetKorvuLook(int korvuID);

    /// <summary>Returns the id of the card set that belongs to a trait, such as a hat.</summary>
    int GetCardSetIDFromTrait(string _trait);

    /// <summary>Returns the powers that a creature with these traits can use, in the order of the traits.</summary>
    IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitCardSetIds);

    void LogInfo(string message);
}
