using Korvu.Audio;
using Korvu.Engine.Timelines;
using Korvu.Game.Battle.Match;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Flow;
using Korvu.Game.UI.Alerts;
using Korvu.UI;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// The first screen after a match. It shows the result and, after a victory, a chest. After a ranked match, a banner
/// with the player's rank appears as well.
/// </summary>
public sealed class PNL_PostBattle_ResultsPopup : UIPanel
{
    /// <summary>
    /// When an absent player returns, the first key press must not close the results. They stay open for at least this
    /// time, in seconds.
    /// </summary>
    const float MinTimeAfterReturn = 1.2f;

    /// <summary>How long a player who has returned can read the results, in seconds.</summary>
    const float ReadingTimeAfterReturn = 8;

    readonly List<float> skipTimes = [6.4f];
    DecoratedWord resultsText = null!;
    Theatre theatre = null!;
    Timeline director = null!;
    RT_PostBattle renderTextureObject = null!;
    UI_PlayerInfo xpUI = null!;
    LastBlow lastBlow = null!;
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
                panel.lastBlow = LastBlow.AddTo(panel.theatre.SignArea, ropeLength: 190);
                // Leaves room for the rank on the left and for the chest below.
                panel.lastBlow.Area.Place(Vector2.One, new(-63, -152), default);
                panel.xpUI = panel.theatre.AddExperienceBar();
                panel.skipHint = panel.theatre.AddSkipHint();
                panel.director = panel.Object.Add<Timeline>(timeline => timeline
                    .AddOpening(panel.theatre, panel.resultsText)
                    .SignalAt(1, panel.SIG_MoveKorvuPlinth)
                    .SignalAt(1.7f, panel.SIG_WaitForResults)
                    .SignalAt(1.8f, panel.SIG_UnlockChest)
                    .SignalAt(3.4f, panel.SIG_EnableSkipFunction));
                panel.director.Length = 6.5f;
                panel.director.Stopped += panel.OnTimelineStopped;
            });

    /// <summary>The example that an exhibit shows. Null after a real match.</summary>
    internal (Korvu_LocalData Creature, bool HasWon, EndOfRoundInformation Match)? Sample { get; set; }

    /// <summary>Whether the screen shows a text that the player needs time to read.</summary>
    bool HasTextToRead => endOfRoundInfo.ending is not null || endOfRoundInfo.HasNoChestSlot(hasWon);

    /// <summary>
    /// True if the player is away, or has lost and has neither moved the pointer nor pressed a key since the results
    /// appeared.
    /// </summary>
    bool MayBeUnread => Battle.IsPlayerAway || (!hasWon && World.Input.ActivityCount == activityCountWhenShown);

    PNL_GameplayUI Battle => UIPanelService.GetPanel<PNL_GameplayUI>();

    bool IsRanked => endOfRoundInfo.matchType == GameModeType.Ranked;

    /// <summary>Pauses the animation until the server has answered.</summary>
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

    public void SIG_EnableSkipFunction()
    {
        pastSkipThreshold = true;
        rankScreenTimeSkip = director.Elapsed;
        skipHint.SetActive(true);
        if (!IsRanked)
            return;
        var rank = UIPanelService.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank);
        rank.Set(endOfRoundInfo, RankCompleteCallback);
        rank.ShowPopup();
    }

    public void SIG_UnlockChest()
    {
        if (endOfRoundInfo.IsVoid)
            // At this height, the alert does not cover the creature's face.
            Service.Get<TextAlertService>().ShowTextAlert(endOfRoundInfo.VoidMatchTextId, _height: -370);
        // Without the server's answer, it is unknown whether there is a chest.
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
        // These values may still be those of the previous match.
        (rankScreenSkip, pastSkipThreshold, rankupComplete) = (false, false, false);
        hasWon = Sample?.HasWon ?? GameNetworkClient.Instance is { localPlayerWon: true };
        activityCountWhenShown = World.Input.ActivityCount;
        theatre.SetResult(hasWon);
        resultsText.ShowResult(hasWon);
        renderTextureObject.ResetRenderTextureObjects();
        skipHint.SetActive(false);
        if (Sample is { } sample)
        {
            renderTextureObject.SetKorvuData(sample.Creature, hasWon);
            xpUI.SetExperienceBar(null, new() { playerLevel = 12, playerExperience = 288 });
            endOfRoundInfo = sample.Match;
            lastBlow.Show(sample.Match.ending);
        }
        if (!ServerService.UserSignedIn)
            return;
        xpUI.SetExperienceBar(null, new(ServerService.User.UserPlayerData.userCoreData.playerExperienceData));
        var creatureId = CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0;
        if (KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(creatureId) is { } look)
            renderTextureObject.SetKorvuData(look, hasWon);
        endOfRoundInfo = new() { ending = Battle.Ending };
        lastBlow.Show(endOfRoundInfo.ending);
        ReportMatch(endOfRoundInfo).Forget();
    }

    protected override void OnShown()
    {
        renderTextureObject.Object.SetActive(true);
        director.Play();
        renderTextureObject.Set(hasWon);
    }

    protected override void OnHidden() => renderTextureObject.Object.SetActive(false);

    protected override void Update()
    {
        if (!pastSkipThreshold || rankScreenSkip || !director.IsPlaying)
            return;
        if (endOfRoundInfo.matchType is GameModeType.Unranked or GameModeType.Ranked || HasTextToRead)
        {
            if (!World.Input.ConsumeSkipPress())
                return;
            director.SkipToNext(skipTimes);
            if (IsRanked)
                UIPanelService.GetPopup<PNL_PostBattle_Rank>(CardGame_UIPanelIds.PostBattle_Rank).Skip();
            EventManager.Fire(this, new Au_Skip());
        }
        else if (director.Elapsed > rankScreenTimeSkip)
        {
            rankScreenSkip = true;
            director.Stop();
        }
    }

    /// <summary>
    /// Reports the match and the progress of quests to the server. Stores the player's data from before and after the
    /// report in <paramref name="info"/>.
    /// </summary>
    async Task ReportMatch(EndOfRoundInformation info)
    {
        var (player, opponent) = (ServerService.User.UserPlayerData, GameplayService.gameState.currentOpponent);
        info.matchType = GameplayService.matchmakingService.MatchType;
        info.opponentName = opponent?.playerName ?? "";
        info.previousUserData = info.newUserData = new UserCoreData(player.userCoreData);
        info.previousQuests = player.UserTrackedQuests;
        try
        {
            info.matchResultsData = await player.EndMatchResults(new EndMatchRequestData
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
            info.newUserData = new UserCoreData(player.userCoreData);
            // Without rewards, the player's data still has the experience gained in the previous match.
            if (info.AreRewardsUndecided)
                info.newUserData.playerExperienceData.playerLastExperienceGain = 0;
            info.previousRankInfo = MatchmakingRanking.GetPlayerRankInfo(info.previousUserData);
            info.newRankInfo = MatchmakingRanking.GetPlayerRankInfo(info.newUserData);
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
            if (MayBeUnread)
                yield return WaitUntilRead();
            UIPanelService.GetPanel<PNL_PostBattle_QuestUpdates>().SetEndOfRoundInformation(endOfRoundInfo);
            FSM_CardGame.FSM.ChangeState("PostBattle_QuestResults");
        }
    }

    IEnumerator WaitUntilRead()
    {
        if (Battle.IsPlayerAway)
        {
            // Any input shows that the player is back. Some systems do not report that the window has the focus again.
            yield return Wait.Until(() => !MayBeUnread || World.Input.ConsumeSkipPress());
            yield return Wait.Seconds(MinTimeAfterReturn);
        }
        else
            yield return Wait.Until(() => !MayBeUnread);
        var deadline = Time.Now + ReadingTimeAfterReturn;
        yield return Wait.Until(() => World.Input.ConsumeSkipPress() || Time.Now > deadline);
    }
}
