/*
 * Runs the results of a finished match as a timed sequence and then hands over to the quest
 * screen. OnTurnOn decides who has won and starts ReportMatch in the background, while OnShown
 * starts the timeline, whose signals raise the plinth, wait for the server, show the chest and
 * allow skipping. ReportMatch and the timeline share endOfRoundInfo, where fetchComplete tells the
 * waiting routines that the rest can be read. When the timeline stops, OnTimelineStopped waits for
 * the data and for the rank popup of a ranked match, then passes endOfRoundInfo on. With a Sample,
 * the sequence ends there instead.
 */
using Korvu.Audio;
using Korvu.Engine.Timelines;
using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Flow;
using Korvu.Game.UI.Alerts;
using Korvu.UI;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>The first screen after a match. It shows who has won, and a chest after a victory.</summary>
public sealed class PNL_PostBattle_ResultsPopup : UIPanel
{
    const float MinReadingSecondsAfterPlayerReturns = 1.2f, MaxReadingSeconds = 8;

    /// <summary>
    /// A skip lands 0.1 seconds before the timeline's end at 6.5, so the timeline still runs out by
    /// itself and OnTimelineStopped follows as usual.
    /// </summary>
    readonly List<float> skipTimes = [6.4f];
    ArchedLabel resultsText = null!;
    Theatre theatre = null!;
    Timeline director = null!;
    RT_PostBattle renderTextureObject = null!;
    UI_PlayerInfo xpUI = null!;
    LastBlowSign lastBlowSign = null!;
    SceneObject skipHint = null!;
    internal EndOfRoundInformation endOfRoundInfo = new();
    float rankScreenTimeSkip;
    int activityCountWhenShown;
    bool hasWon, rankScreenSkip, pastSkipThreshold, rankupComplete;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_ResultsPopup>(
            CardGame_UIPanelIds.PostBattle_ResultsPopup, static panel =>
            {
                panel.theatre = Theatre.AddTo(panel.Object);
                panel.resultsText = panel.theatre.AddResultTitle();
                panel.lastBlowSign = LastBlowSign.AddTo(panel.theatre.HangingSignArea, ropeLength: 190);
                panel.lastBlowSign.Area.Place(Vector2.One, new(-63, -152), default);
                panel.xpUI = panel.theatre.AddExperiencePanel();
                panel.skipHint = panel.theatre.AddSkipHint();
                // The order matters: the wait at 1.7 must come before the chest at 1.8, because
                // SIG_UnlockChest reads the server's answer. Skipping is enabled at 3.4, after
                // both, so a skip cannot jump over them.
                panel.director = panel.Object.Add<Timeline>(timeline => timeline
                    .AnimateCurtainsAndTitle(panel.theatre, panel.resultsText)
                    .CallAt(1, panel.SIG_MoveKorvuPlinth)
                    .CallAt(1.7f, panel.SIG_WaitForResults)
                    .CallAt(1.8f, panel.SIG_UnlockChest)
                    .CallAt(3.4f, panel.SIG_EnableSkipFunction));
                panel.director.Length = 6.5f;
                panel.director.Stopped += panel.OnTimelineStopped;
            });

    /// <summary>Shown by an exhibit instead of a real match.</summary>
    internal (Korvu_LocalData Look, bool HasWon, EndOfRoundInformation Info)? Sample { get; set; }

    bool HasTextToRead => endOfRoundInfo.matchEnding is not null || endOfRoundInfo.LacksSlotForWonChest(hasWon);

    /// <summary>
    /// Without any input since the panel appeared, the player may not have seen the defeat. The
    /// first activity makes this false, since the count then differs from the one stored in
    /// OnTurnOn.
    /// </summary>
    bool MayHaveMissedDefeat => !hasWon && World.Input.ActivityCount == activityCountWhenShown;

    bool MayBeAway => BattlePanel.IsPlayerAway || MayHaveMissedDefeat;

    PNL_GameplayUI BattlePanel => UIPanelService.GetPanel<PNL_GameplayUI>();

    bool IsRanked => endOfRoundInfo.matchType == GameModeType.Ranked;

    /// <summary>
    /// Holds the timeline until ReportMatch has set fetchComplete, which it also does after a
    /// failed request. If the answer is already there, the sequence goes on without a break.
    /// </summary>
    public void SIG_WaitForResults()
    {
        if (endOfRoundInfo.fetchComplete)
            return;
        director.Pause();
        StartRoutine(ResumeAfterFetch());

        IEnumerator ResumeAfterFetch()
        {
            yield return Wait.Until(() => endOfRoundInfo.fetchComplete);
            director.Play();
        }
    }

    /// <summary>
    /// In a ranked match, OpenQuestScreen waits for rankupComplete. RankCompleteCallback sets it,
    /// so without this callback the quest screen would not open.
    /// </summary>
    public void SIG_EnableSkipFunction()
    {
        pastSkipThreshold = true;
        rankScreenTimeSkip = director.CurrentTime;
        skipHint.SetActive(true);
        if (!IsRanked)
            return;
        var rankPopup = UIPanelService.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank);
        rankPopup.Set(endOfRoundInfo, RankCompleteCallback);
        rankPopup.ShowPopup();
    }

    public void SIG_UnlockChest()
    {
        if (endOfRoundInfo.IsVoid)
            Service.Get<TextAlertService>().ShowTextAlert(endOfRoundInfo.VoidReasonTextId, _height: -370);
        // A lost or void match and one without an answer show no chest. A victory whose answer
        // holds no chest item shows the wooden chest as unavailable, with the sign for full slots.
        if (!hasWon || endOfRoundInfo.IsVoid || endOfRoundInfo.matchResultsData is not { } results)
            return;
        if (results.chestReward?.chestItem is { } chestItem)
            renderTextureObject.ChestObtained(chestItem.newChestData.ChestRarity, chestSlotsFull: false);
        else
            renderTextureObject.ChestObtained((int)ChestRarityEnum.Wooden, chestSlotsFull: true);
    }

    public void SIG_MoveKorvuPlinth() => renderTextureObject.MovePlinthUp();

    public void RankCompleteCallback()
    {
        rankupComplete = true;
        UIPanelService.GetPanel(CardGame_UIPanelIds.PostBattle_Rank).UI_ClosePopup_Confirm();
    }

    protected override void OnInit() => renderTextureObject = RT_PostBattle.AddTo(theatre.Stage);

    protected override void OnTurnOn()
    {
        (rankScreenSkip, pastSkipThreshold, rankupComplete) = (false, false, false);
        hasWon = Sample?.HasWon ?? GameNetworkClient.Instance is { localPlayerWon: true };
        activityCountWhenShown = World.Input.ActivityCount;
        theatre.SetResult(hasWon);
        resultsText.ShowVictoryOrDefeat(hasWon);
        renderTextureObject.ResetRenderTextureObjects();
        skipHint.SetActive(false);
        if (Sample is { } sample)
        {
            renderTextureObject.SetKorvuData(sample.Look, hasWon);
            xpUI.SetExperienceBar(_beforeData: null, new() { playerLevel = 12, playerExperience = 288 });
            endOfRoundInfo = sample.Info;
            lastBlowSign.Show(sample.Info.matchEnding);
        }
        if (!ServerService.UserSignedIn)
            return;
        xpUI.SetExperienceBar(
            _beforeData: null, new(ServerService.User.UserPlayerData.userCoreData.playerExperienceData));
        var korvuId = CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0;
        if (KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(korvuId) is { } look)
            renderTextureObject.SetKorvuData(look, hasWon);
        // Each match gets a new object, which ReportMatch receives as an argument. An answer that
        // arrives late therefore goes to its own match and not to the one shown by then.
        endOfRoundInfo = new() { matchEnding = BattlePanel.LastMatchEnding };
        lastBlowSign.Show(endOfRoundInfo.matchEnding);
        ReportMatch(endOfRoundInfo).Forget();
    }

    protected override void OnShown()
    {
        // The 3D scene has its own root outside this panel, so OnShown and OnHidden must switch it
        // on and off themselves.
        renderTextureObject.Object.SetActive(true);
        director.Play();
        renderTextureObject.Set(hasWon);
    }

    protected override void OnHidden() => renderTextureObject.Object.SetActive(false);

    /// <summary>
    /// After the skip threshold, ranked and unranked matches and results with text stay until a
    /// skip input or the timeline's end. Other matches are stopped in the first frame after the
    /// time stored at the threshold, about 3.4 seconds, and rankScreenSkip keeps that from
    /// happening twice.
    /// </summary>
    protected override void Update()
    {
        if (!pastSkipThreshold || rankScreenSkip || !director.IsPlaying)
            return;
        if (endOfRoundInfo.matchType is GameModeType.Unranked or GameModeType.Ranked || HasTextToRead)
        {
            if (!World.Input.ConsumeSkipInput())
                return;
            director.SkipToNextOf(skipTimes);
            if (IsRanked)
                UIPanelService.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank).Skip();
            EventManager.Fire(this, new Au_Skip());
        }
        else if (director.CurrentTime > rankScreenTimeSkip)
        {
            rankScreenSkip = true;
            director.Stop();
        }
    }

    /// <summary>Completes <paramref name="info"/> with the server's answer.</summary>
    async Task ReportMatch(EndOfRoundInformation info)
    {
        var (userData, opponent) = (ServerService.User.UserPlayerData, GameplayService.gameState.currentOpponent);
        info.matchType = GameplayService.matchmakingService.MatchType;
        info.opponentName = opponent?.playerName ?? "";
        // Built before the request, while newUserData is built again in the finally block. The
        // rank before and after the match is worked out from these two.
        info.previousUserData = info.newUserData = new UserCoreData(userData.userCoreData);
        info.previousQuests = userData.UserTrackedQuests;
        try
        {
            info.matchResultsData = await userData.EndMatchResults(new EndMatchRequestData
            {
                victory = hasWon,
                matchType = (int)info.matchType,
                korvuID = CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0,
                opponentName = info.opponentName,
                opponentKorvuId = opponent?.korvuData?.id ?? 0,
                playerDisconnected = GameplayService.Instance!.localPlayerDisconnected,
            });
            await QuestsService.instance.SendUpdatedTrackedQuestData();
        }
        catch (Exception error)
        {
            // The player must be able to continue even if the server does not answer.
            Log.UnhandledError(error);
        }
        finally
        {
            info.newUserData = new UserCoreData(userData.userCoreData);
            // Without new rewards, the stored gain is left over from the previous match and must not be shown again.
            if (info.HasAnswerWithoutRewards)
                info.newUserData.playerExperienceData.playerLastExperienceGain = 0;
            info.previousRankInfo = MatchmakingRanking.GetPlayerRankInfo(info.previousUserData);
            info.newRankInfo = MatchmakingRanking.GetPlayerRankInfo(info.newUserData);
            // Must come last: the timeline and OpenQuestScreen go on as soon as it is true and
            // read the fields set above. After a failed request, matchResultsData is still null at
            // this point.
            info.fetchComplete = true;
        }
    }

    void OnTimelineStopped()
    {
        if (Sample is not null)
            return;
        StartRoutine(OpenQuestScreen());

        IEnumerator OpenQuestScreen()
        {
            yield return Wait.Until(() => endOfRoundInfo.fetchComplete && (rankupComplete || !IsRanked));
            if (MayBeAway)
                yield return WaitUntilRead();
            UIPanelService.GetPanel<PNL_PostBattle_QuestUpdates>().SetEndOfRoundInformation(endOfRoundInfo);
            FSM_CardGame.FSM.ChangeState("PostBattle_QuestResults");
        }
    }

    /// <summary>
    /// Keeps the results open for a player who may be away. After a return from another window at
    /// second 20, input counts from 21.2 on, and without input the wait ends at about 29.2, because
    /// the deadline is set only after the return.
    /// </summary>
    IEnumerator WaitUntilRead()
    {
        // Read before the wait, because the value can already be false when the wait ends.
        var wasAway = BattlePanel.IsPlayerAway;
        // Some systems do not report the return from another window, so a key press counts as well.
        yield return Wait.Until(() => !MayBeAway || World.Input.ConsumeSkipInput());
        // The key press or click with which the player returns must not close the results.
        if (wasAway)
            yield return Wait.Seconds(MinReadingSecondsAfterPlayerReturns);
        var deadline = Time.Now + MaxReadingSeconds;
        yield return Wait.Until(() => World.Input.ConsumeSkipInput() || Time.Now > deadline);
    }
}
