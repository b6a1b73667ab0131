/*
 * Creates a Korvu or sets its discipline on the server, then repeats the result in the local data.
 * Both methods return null without a readable reply, an outcome with default values after an
 * ordinary refusal, and a flagged one when the server reports cheating. On success they raise
 * OnPlayfabInventoryKorvuDataSet last, so its handlers see the new state.
 */
using Quorvell.Events;

namespace Korvu.Game.Backend;

public sealed partial class User
{
    public async Task<KorvuCreatedData?> CreateKorvu()
    {
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.CreateKorvu, new { });
        if (reply is null)
            return null;
        var outcome = new KorvuCreatedData();
        if (reply.results == ResultsType.Cheated)
        {
            Log.Error("Create Korvu: detected cheating");
            SuspiciousActivityHandler.FlagBehaviour();
            outcome.noKorvuAvailable = true;
        }
        // The pattern demands each nested part, so a success without a Korvu item also ends here,
        // with newKorvuID still 0.
        if (reply.Result<CreateKorvuResultData>() is not { newKorvu: { korvuItem: { } korvuItem } reward } result)
            return outcome;

        outcome.newKorvuID = korvuItem.newKorvuData.kavomariID;
        // The cost is taken from the server's result, and the setter tells the listeners of
        // OnZozoveUpdated.
        Currency.Zozove -= result.korvuZozoveCost;
        StatisticsService.instance?.AddAndPushToPlayfab(result.korvuZozoveCost, UserStatisticKeys.TotalZozoveSpent);
        RewardService.instance.ProcessReward(reward);
        if (result.korvuSlots is { } slots)
            UserPlayerData.userKorvuSlotsData = slots;
        OnPlayfabInventoryKorvuDataSet?.Invoke();
        return outcome;
    }

    public async Task<DisciplineSelectedData?> DisciplineSelection(SelectDisciplineRequestData requestData)
    {
        var reply = await ServerFunction.CallThatChangesData(AzureFunctionKeys.DisciplineSelection, requestData);
        if (reply is null)
            return null;
        var outcome = new DisciplineSelectedData();
        if (reply.results == ResultsType.Cheated)
        {
            outcome.disciplineNotAvailable = true;
            SuspiciousActivityHandler.FlagBehaviour();
        }
        if (reply.Result<SelectDisciplineResultData>() is not { } result)
            return outcome;

        // If the Korvu is not in the local data, only this step is skipped and the rewards are
        // still processed.
        if (UserPlayerData.GetKorvu(requestData.korvuID) is { } korvu)
            (korvu.diciplineID, korvu.hasCompletedKorvuCreation) = (requestData.disciplineID, true);
        RewardService.instance.ProcessAllRewards(result.newCards);
        if (result.newCards.Count == 0)
            EventManager.Fire(this, new Korvu.UI.CloseRewardSequenceEvent());
        outcome.newDisciplineCards = result.newCards;
        OnPlayfabInventoryKorvuDataSet?.Invoke();
        return outcome;
    }
}
