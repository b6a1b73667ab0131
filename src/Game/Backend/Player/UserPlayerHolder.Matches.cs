using Korvu.Analytics;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.Backend;

// What a match does to the player.
public sealed partial class UserPlayerHolder
{
    /// <summary>Reports a match and learns what it brought; everything that the server stores of the player is fresh afterwards.</summary>
    public async Task<EndMatchResultsData?> EndMatchResults(EndMatchRequestData endMatchResults)
    {
        var reply = await GameFunction.Run(AzureFunctionKeys.EndMatchResults, endMatchResults);
        if (reply is null)
        {
            Log.Error("Server Result Null For End Match Results");
            return null;
        }
        if (GameFunction.Read<EndMatchResultsData>(reply.returningData) is not { playerStats: { } stats } result)
        {
            GameFunction.ReportNoAnswer();
            return null;
        }
        userCoreData = stats;
        if (result.chestReward is { } chest)
            RewardService.instance.ProcessReward(chest);
        await ServerService.ReadAgain(ServerService.User.FetchInventory());
        User.OnPlayfabPlayerDataSet?.Invoke();
        SendPostMatchAnalytics(endMatchResults.victory, (GameModeType)endMatchResults.matchType, stats.playerExperienceData.playerLevel);
        await ServerService.ReadAgain(ServerService.User.FetchPlayerData());
        TakeInLevelUp(result.rewardUnlockData);
        Log.Info("EndMatchResults: Successful");
        return result;
    }

    /// <summary>What new levels brought is part of the fresh data. The screen that shows it must not give it a second time.</summary>
    static void TakeInLevelUp(RewardUnlockData? levelUp)
    {
        if (levelUp is null)
            return;
        RewardService.instance.NoteGranted(levelUp.unlockRewards.Concat(levelUp.chestUnlockRewards.SelectMany(chest => chest)));
        ServerService.AnnouncePlayerData();
    }

    /// <summary>Says which cards, disciplines and powers win.</summary>
    public void SendPostMatchAnalytics(bool victory, GameModeType gameModeType, int playerLevel)
    {
        if (CardService.instance.CurrentPlayerDeck is not { } deck)
            return;
        foreach (var line in deck.cards)
        {
            var set = CardService.instance.GetUICardData(line.id)?.Set?.cardSetSimpleEnum;
            if (set is CardSetSimpleEnum.Discipline or CardSetSimpleEnum.Trait)
                AnalyticsService.LogEvent(set == CardSetSimpleEnum.Discipline ? Event.disciplineCardWinRate : Event.traitCardWinRate,
                    (Parameter.cardID, line.id.id), (Parameter.victory, victory));
        }
        var discipline = KorvuService.instance.GetFullKorvuItemFromInventory(deck.kavomariID)?.playfabData.diciplineID ?? 0;
        AnalyticsService.LogEvent(Event.disciplineWinRate, (Parameter.disciplineID, discipline), (Parameter.victory, victory));
        AnalyticsService.LogEvent(Event.korvPowerWinRate, (Parameter.korvPower, deck.kavomariPower), (Parameter.victory, victory));
        AnalyticsService.LogEvent(victory ? Event.matchWinsTotal : Event.matchDefeatsTotal,
            (Parameter.gameModeType, gameModeType.ToString()), (Parameter.playerLevel, playerLevel));
    }

    /// <summary>Lets the server know that a ranked match runs: who leaves it has lost it.</summary>
    public Task StartedRankedGame() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.StartedRankedGame, "", false);

    /// <summary>Learns whether an earlier ranked match was lost that way.</summary>
    public async Task<bool> CheckUserRankedDisconnectData()
    {
        if (await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.CheckRankedDisconnect, "", false) is not { } text
            || GameFunction.Read<UserCoreData>(text) is not { } core)
            return false;
        userCoreData = core;
        return true;
    }
}
