using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

// Renames creatures, and changes which of them are active. Only active creatures have decks and chests.
public sealed partial class UserPlayerHolder
{
    public KavomariCharacterPlayfabData? GetKorvu(int korvuID) =>
        userKorvuCollectionData.GetValueOrDefault(UserDataKeys.GetKorvuDataSlot(korvuID))?.GetValueOrDefault(korvuID);

    public async Task<ResultsData?> UpdateKorvuName(SimpleKorvuItem korvuItem) =>
        LogResult("UpdateKorvuNames", await ServerFunction.Run(
            AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = korvuItem.korvuID, korvuName = korvuItem.name }));

    /// <summary>Makes the creature inactive. The player keeps it.</summary>
    public async Task<ResultsData?> RemoveKorvu(SimpleKorvuItem korvuItem)
    {
        var reply = await ServerFunction.Run(AzureFunctionKeys.RemoveKorvu,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success }
            && userKorvuSlotsData.allActiveSlots.Find(slot => slot.korvuID == korvuItem.korvuID) is { } freedSlot)
            freedSlot.korvuID = 0;
        return LogResult(nameof(RemoveKorvu), reply);
    }

    /// <summary>Makes the creature active again and gives it a new deck.</summary>
    public async Task<ResultsData?> MoveKorvuToActive(SimpleKorvuItem korvuItem)
    {
        var reply = await ServerFunction.Run(AzureFunctionKeys.MoveKorvuToActive,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success })
        {
            await ServerService.AwaitRefresh(FetchSlots());
            await CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
                korvuItem.korvuID, addCards: true));
        }
        return LogResult(nameof(MoveKorvuToActive), reply);

        async Task FetchSlots()
        {
            var slots = await PlayFabServerAdapter.CallAsync(new GetPlayerData([UserDataKeys.KorvuActiveSlots]));
            SetSeralizedData(UserDataKeys.KorvuActiveSlots, slots[UserDataKeys.KorvuActiveSlots]);
        }
    }
}
