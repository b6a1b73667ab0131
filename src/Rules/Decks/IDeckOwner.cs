using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>What the deck rules need to know about the player and the game.</summary>
public interface IDeckOwner
{
    int MaxNumCardsInDeck { get; }

    Card? GetCard(CardID id);

    /// <summary>Standard and gold copies both count.</summary>
    bool OwnsCard(int cardId);

    /// <summary>
    /// Returns null if the Korvu's record is missing. The deck rules then get its traits and discipline from
    /// <see cref="GetKorvuLook"/>.
    /// </summary>
    KavomariCharacterPlayfabData? GetKorvu(int korvuID);

    Korvu_LocalData? GetKorvuLook(int korvuID);

    /// <summary>Every trait of a Korvu, such as a hat, belongs to a card set.</summary>
    int GetCardSetIDFromTrait(string _trait);

    /// <summary>Returns a Korvu's powers in the order of its traits.</summary>
    IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitIds);

    void LogInfo(string message);
}
