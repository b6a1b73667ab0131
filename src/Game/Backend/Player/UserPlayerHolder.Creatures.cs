/*
 * Looks up a Korvu in the local data, and renames it or moves it in or out of the active slots
 * through the server. The three changes go through ServerFunction.CallThatChangesData and return
 * its reply, which may be null. The local slots change after a successful reply: RemoveKorvu
 * clears the slot itself, while MoveKorvuToActive reads the slots again and adds a deck.
 */
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

public sealed partial class UserPlayerHolder
{
    /// <summary>
    /// The id first selects the record and then the entry in it, so the result is null if the
    /// record has not been loaded or does not contain the Korvu.
    /// </summary>
    public KavomariCharacterPlayfabData? GetKorvu(int korvuID) =>
        userKorvuCollectionData.GetValueOrDefault(UserDataKeys.GetKorvuDataSlot(korvuID))?.GetValueOrDefault(korvuID);

    public async Task<ResultsData?> UpdateKorvuName(SimpleKorvuItem korvuItem) =>
        LogResult("UpdateKorvuNames", await ServerFunction.CallThatChangesData(
            AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = korvuItem.korvuID, korvuName = korvuItem.name }));

    /// <summary>Makes a Korvu inactive. The player still owns the Korvu.</summary>
    public async Task<ResultsData?> RemoveKorvu(SimpleKorvuItem korvuItem)
    {
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.RemoveKorvu,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success }
            && userKorvuSlotsData.allActiveSlots.Find(slot => slot.korvuID == korvuItem.korvuID) is { } freedSlot)
            freedSlot.korvuID = 0;
        return LogResult(nameof(RemoveKorvu), reply);
    }

    public async Task<ResultsData?> MoveKorvuToActive(SimpleKorvuItem korvuItem)
    {
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.MoveKorvuToActive,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success })
        {
            // The slots come from the server's record, not from the reply. If this read loses the
            // connection, the deck below is still created.
            await ServerService.CatchConnectionLoss(FetchSlots());
            await CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
                korvuItem.korvuID, addCards: true));
        }
        return LogResult(nameof(MoveKorvuToActive), reply);

        async Task FetchSlots()
        {
            var records = await PlayFabServerAdapter.CallAsync(new GetPlayerData([UserDataKeys.KorvuActiveSlots]));
            SetSeralizedData(UserDataKeys.KorvuActiveSlots, records[UserDataKeys.KorvuActiveSlots]);
        }
    }
}
