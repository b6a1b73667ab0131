/*
 * Adapts the account and game services to the interface that a match uses. Most members only
 * forward a call, reading the service instance or the current user at that moment, so the services
 * must be initialized first. The two methods that report how a match ended instead compare
 * gamesPlayed before and after server requests, and return null when the outcome is unknown.
 */
using Korvu.Analytics;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tutorial;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.PlayerData;

/// <summary>Gives a match access to the player's account, deck and quests.</summary>
[DependsOn(typeof(ServerService))]
public sealed class PlayerDataForMatch : IServiceStandard, IPlayerDataForMatch
{
    const string TutorialStatisticKey = UserStatisticKeys.FTUECheckpointKey;

    public string DisplayName => ServerService.User.UserData.DisplayName;

    public string DisplayNameAdjusted => ServerService.User.UserData.DisplayNameAdjusted;

    public string UserMasterId => ServerService.User.UserData.UserMasterId;

    public UserCoreData CoreData => Player.userCoreData;

    /// <summary>
    /// False while StatisticsService has no instance.
    /// </summary>
    public bool HasCompletedFTUE =>
        StatisticsService.instance?.GetStatistic(TutorialStatisticKey) == UserStatisticKeys.CheckpointAfterTutorial;

    public Deck? CurrentPlayerDeck => CardService.instance.CurrentPlayerDeck;

    public Deck? aiDeck => CardService.instance.aiDeck;

    /// <summary>
    /// Read anew on each access, so it follows a change of user; WaitForDefeatDecision relies on
    /// this.
    /// </summary>
    static UserPlayerHolder Player => ServerService.User.UserPlayerData;

    /// <summary>
    /// The network nickname is set at each sign-in, when the user's name is at hand.
    /// </summary>
    public void InitEssentials() =>
        ServerService.OnUserSignedIn += user => NetworkingService.Client.NickName = user.UserData.DisplayName;

    public void InitFinal() { }

    public void GenerateAIDeckAsCopyOfPlayer(int aiKorvuID) =>
        CardService.instance.GenerateAIDeckAsCopyOfPlayer(aiKorvuID);

    public int GetRandomOwnedCardBack() => CardBackService.instance!.GetRandomOwnedCardBack();

    public Korvu_LocalData? GetAppearance(int korvuID) =>
        KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(korvuID);

    /// <summary>
    /// Null if the player does not own the Korvu, because the cast keeps the missing value.
    /// </summary>
    public DisciplineEnum? GetDiscipline(int korvuID) =>
        (DisciplineEnum?)KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.playfabData.diciplineID;

    public KorvuAIData? GetRandomAIOpponent() => KorvuService.instance.GetRandomAIOpponent();

    public int SelectedMaster => AIMastersService.instance.SelectedMaster;

    public bool IsSelectedAIDojoMaster => AIMastersService.instance.IsSelectedAIDojoMaster();

    public void SetCurrentOpponentToSelectedAIMaster() =>
        AIMastersService.instance.SetCurrentOpponentToSelectedAIMaster();

    public void RecordInteractionWithUser(string userID, string displayName) =>
        Service.Get<SocialsService>().RecordInteractionWithUser(userID, displayName);

    public void UpdateQuestData(QuestTrackedStat trackedValue, int amount) =>
        QuestsService.instance.UpdateQuestData((int)trackedValue, amount);

    public void FlagBehaviour() => SuspiciousActivityHandler.FlagBehaviour();

    /// <summary>
    /// Starts the request without waiting, so the caller does not learn its result.
    /// </summary>
    public void ReportMatchStart() => Player.ReportMatchStart().Forget();

    public void StartedRankedGame() => Player.StartedRankedGame().Forget();

    /// <summary>
    /// Null means that no reward data came back. Otherwise the result tells whether the match was
    /// counted: if gamesPlayed goes from 10 to 11 it is true, and if it stays at 10 it is false.
    /// </summary>
    public async Task<bool?> EndMatchResults(EndMatchRequestData request)
    {
        // Must be read before the request, as the count is read again afterwards for comparison.
        var previousMatchCount = CoreData.playerStatsData.gamesPlayed;
        return await Player.EndMatchResults(request) is { rewardUnlockData: not null }
            ? CoreData.playerStatsData.gamesPlayed > previousMatchCount
            : null;
    }

    /// <summary>
    /// Asks the server repeatedly until the match counts as played. False comes after 20 answers
    /// without that, which takes at least 20 x 3 = 60 seconds; null means that the signed-in player
    /// changed.
    /// </summary>
    public async Task<bool?> WaitForDefeatDecision()
    {
        const int secondsBetweenRequests = 3, maxAnswers = 20;
        // The player is held so that later requests and counts belong to the same account even if
        // another user signs in.
        var (initialPlayer, previousMatchCount) = (Player, CoreData.playerStatsData.gamesPlayed);
        var answerCount = 0;
        while (answerCount < maxAnswers)
        {
            await World.Current.MainThread.Delay(secondsBetweenRequests);
            // Failed requests do not use up an attempt, so a lost connection prolongs the wait
            // instead of ending it with false.
            var hasServerAnswered = await initialPlayer.CheckUserRankedDisconnectData();
            if (hasServerAnswered)
                answerCount++;
            // Checked before the sign-out test, so a defeat that is already counted is still
            // reported after a change of user.
            var countsAsDefeat = initialPlayer.userCoreData.playerStatsData.gamesPlayed > previousMatchCount;
            if (countsAsDefeat)
                return true;
            var hasSignedOut = Player != initialPlayer;
            if (hasSignedOut)
                return null;
        }
        return false;
    }

    /// <summary>
    /// The increment comes after the value is read: at turn 2 the event logs 2 and the counter
    /// moves on to 3. Each call therefore advances the shared turn counter as well as logging.
    /// </summary>
    public void RecordCompletedTutorialTurn() => AnalyticsService.LogEvent(Event.tutMatchTurnCompleted,
        (Parameter.tutorialMatchStep, FTUEService.FTUE_TURN++), (Parameter.tutStepTime, FTUEService.TutMatchTime));
}
