using Korvu.Records.Tables;

namespace Varnkit;

/// <summary>What the deck rules need to know about the player and the game.</summary>
public interface IDeckOwner
{
    int MaxNumCardsInDeck { get; }

    Card? GetCard(CardID id);

    /// <summary>Standard and gold copies both count.</summary>
    bool OwnsCard(int cardId);

    KavomariCharacterPlayfabData? GetKorvu(int korvuID);

    Korvu_LocalData? GetKorvuLook(int korvuID);

    int GetCardSetIDFromTrait(string _trait);

    /// <summary>Returns a Korvu's powers in the order of its traits.</summary>
    IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitIds);

    void LogInfo(string message);
}
