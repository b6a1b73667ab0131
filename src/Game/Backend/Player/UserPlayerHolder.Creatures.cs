using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

// The names and the active slots of creatures.
public sealed partial class UserPlayerHolder
{
    /// <summary>Returns the latest record of a creature. <c>KorvuService</c> may still have an older one.</summary>
    public KavomariCharacterPlayfabData? GetKorvu(int korvuID) =>
        userKorvuCollectionData.GetValueOrDefault(UserDataKeys.GetKorvuDataSlot(korvuID))?.GetValueOrDefault(korvuID);

    public async Task<ResultsData?> UpdateKorvuName(SimpleKorvuItem korvuItem) =>
        LogResult("UpdateKorvuNames", await GameFunction.Run(
            AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = korvuItem.korvuID, korvuName = korvuItem.name }));

    public async Task<ResultsData?> RemoveKorvu(SimpleKorvuItem korvuItem)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.RemoveKorvu,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success }
            && userKorvuSlotsData.allActiveSlots.Find(slot => slot.korvuID == korvuItem.korvuID) is { } freed)
            freed.korvuID = 0;
        return LogResult(nameof(RemoveKorvu), reply);
    }

    /// <summary>Gives the creature an active slot and a new deck.</summary>
    public async Task<ResultsData?> MoveKorvuToActive(SimpleKorvuItem korvuItem)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.MoveKorvuToActive,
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
