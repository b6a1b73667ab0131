using Korvu.Records.Calls;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Backend;

// Names, retirement and active slots of creatures.
public sealed partial class UserPlayerHolder
{
    /// <summary>
    /// A creature as it was read last. The services hear of it only when something has changed, and may still hold an
    /// older record.
    /// </summary>
    public KavomariCharacterPlayfabData? GetKorvu(int korvuID) =>
        userKorvuCollectionData.GetValueOrDefault(UserDataKeys.GetKorvuDataSlot(korvuID))?.GetValueOrDefault(korvuID);

    public async Task<ResultsData?> UpdateKorvuName(SimpleKorvuItem korvuItem) =>
        Logged("UpdateKorvuNames", await GameFunction.Run(
            AzureFunctionKeys.UpdateKorvuName,
            new PlayfabKorvuNameData { korvuID = korvuItem.korvuID, korvuName = korvuItem.name }));

    public async Task<ResultsData?> RemoveKorvu(SimpleKorvuItem korvuItem)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.RemoveKorvu,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success }
            && userKorvuSlotsData.allActiveSlots.Find(slot => slot.korvuID == korvuItem.korvuID) is { } freed)
            freed.korvuID = 0;
        return Logged(nameof(RemoveKorvu), reply);
    }

    /// <summary>Gives the creature an active slot, and its first deck.</summary>
    public async Task<ResultsData?> MoveKorvuToActive(SimpleKorvuItem korvuItem)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.MoveKorvuToActive,
            new PlayfabRemoveKorvuData { korvuID = korvuItem.localData.id });
        if (reply is { results: ResultsType.Success })
        {
            await ServerService.ReadAgain(FetchSlots());
            await CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
                korvuItem.korvuID, addCards: true));
        }
        return Logged(nameof(MoveKorvuToActive), reply);

        async Task FetchSlots()
        {
            var slots = await PlayFabServerAdapter.CallAsync(new GetPlayerData([UserDataKeys.KorvuActiveSlots]));
            SetSeralizedData(UserDataKeys.KorvuActiveSlots, slots[UserDataKeys.KorvuActiveSlots]);
        }
    }
}
