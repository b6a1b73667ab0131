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
/// Shows the result of a match while the server counts it. After a ranked match, the rank appears in front of it. Then
/// the screen with the quests follows.
/// </summary>
public sealed class PNL_PostBattle_ResultsPopup : UIPanel
{
    /// <summary>
    /// How long a player who has come back cannot close the results, in seconds. The key that wakes the screen must not
    /// close them.
    /// </summary>
    const float WakeDelay = 1.2f;

    /// <summary>How long a player who has come back can read the results, in seconds.</summary>
    const float TimeToRead = 8;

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
    int activityCountAtEnd;
    bool hasWon, rankScreenSkip, pastSkipThreshold, rankupComplete;

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_PostBattle_ResultsPopup>(CardGame_UIPanelIds.PostBattle_ResultsPopup, static panel =>
        {
            panel.theatre = Theatre.AddTo(panel.Object);
            panel.resultsText = panel.theatre.TitleArea.AddResultTitle();
            panel.lastBlow = LastBlow.AddTo(panel.theatre.TitleArea, ropeLength: 190);
            // The paper is opposite the banner with the rank, and above the chest.
            panel.lastBlow.Area.At(Vector2.One, new(-63, -152), default);
            panel.xpUI = panel.theatre.AddExperience();
            panel.skipHint = panel.theatre.AddSkipHint();
            panel.director = panel.Object.Add<Timeline>(timeline => timeline
                .AddOpening(panel.theatre, panel.resultsText)
                .At(1, panel.SIG_MoveKorvuPlinth)
                .At(1.7f, panel.SIG_WaitForResults)
                .At(1.8f, panel.SIG_UnlockChest)
                .At(3.4f, panel.SIG_EnableSkipFunction));
            panel.director.Length = 6.5f;
            panel.director.Stopped += panel.Complete;
        });

    /// <summary>Shows an example without a match.</summary>
    internal (Korvu_LocalData Look, bool HasWon, EndOfRoundInformation Match)? Sample { get; set; }

    /// <summary>Whether there is something to read. If so, the screen does not close early.</summary>
    bool HasNews => endOfRoundInfo.ending is not null || endOfRoundInfo.HasNoChestSlot(hasWon);

    /// <summary>
    /// Whether the player may not have seen the results: the player was away at the end, or has lost and not touched
    /// anything since.
    /// </summary>
    bool IsUnread => Battle.IsPlayerAway || (!hasWon && World.Input.ActivityCount == activityCountAtEnd);

    PNL_GameplayUI Battle => UIPanelService.GetPanel<PNL_GameplayUI>();

    bool IsRanked => endOfRoundInfo.matchType == GameModeType.Ranked;

    /// <summary>Waits until the server has answered.</summary>
    public void SIG_WaitForResults()
    {
        if (endOfRoundInfo.fetchComplete)
            return;
        director.Pause();
        StartRoutine(ResumeAfterFetch());

        IEnumerator ResumeAfterFetch()
        {
            yield return Wait.For(() => endOfRoundInfo.fetchComplete);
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
            // The message is in front of the plinth, where it covers no faces.
            Service.Get<TextAlertService>().ShowTextAlert(endOfRoundInfo.VoidMatchText, _height: -370);
        // Without an answer, it is unknown whether there is a chest.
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
        // An early click must not skip anything because of values from the previous match.
        (rankScreenSkip, pastSkipThreshold, rankupComplete) = (false, false, false);
        hasWon = Sample?.HasWon ?? GameNetworkClient.Instance is { localPlayerWon: true };
        activityCountAtEnd = World.Input.ActivityCount;
        theatre.SetResult(hasWon);
        resultsText.ShowResult(hasWon);
        renderTextureObject.ResetRenderTextureObjects();
        skipHint.SetActive(false);
        if (Sample is { } sample)
        {
            renderTextureObject.SetKorvuData(sample.Look, hasWon);
            xpUI.SetExperienceBar(null, new() { playerLevel = 12, playerExperience = 288 });
            endOfRoundInfo = sample.Match;
            lastBlow.Show(sample.Match.ending);
        }
        if (!ServerService.UserSignedIn)
            return;
        xpUI.SetExperienceBar(null, new(ServerService.User.UserPlayerData.userCoreData.playerExperienceData));
        var creature = CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0;
        if (KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(creature) is { } look)
            renderTextureObject.SetKorvuData(look, hasWon);
        endOfRoundInfo = new() { ending = Battle.Ending };
        lastBlow.Show(endOfRoundInfo.ending);
        GetEndOfRoundInformation(endOfRoundInfo).Forget();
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
        if (endOfRoundInfo.matchType is GameModeType.Unranked or GameModeType.Ranked || HasNews)
        {
            if (!World.Input.ConsumeSkipPress())
                return;
            director.SkipTo(skipTimes);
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
    /// Reports the match and its effects on the quests, and stores the player's data from before and after.
    /// </summary>
    async Task GetEndOfRoundInformation(EndOfRoundInformation info)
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
            // The server counts only events that it can confirm.
            await QuestsService.instance.SendUpdatedTrackedQuestData();
        }
        catch (Exception error)
        {
            // The player must be able to continue in any case.
            Log.Unhandled(error);
        }
        finally
        {
            info.newUserData = new UserCoreData(player.userCoreData);
            // The stored value is still that of the previous match.
            if (info.HasNoRewards)
                info.newUserData.playerExperienceData.playerLastExperienceGain = 0;
            info.previousRankInfo = MatchmakingRanking.GetPlayerRankInfo(info.previousUserData);
            info.newRankInfo = MatchmakingRanking.GetPlayerRankInfo(info.newUserData);
            info.fetchComplete = true;
        }
    }

    void Complete()
    {
        if (Sample is not null)
            return;
        StartRoutine(OpenQuestScreen());

        IEnumerator OpenQuestScreen()
        {
            yield return Wait.For(() => endOfRoundInfo.fetchComplete && (rankupComplete || !IsRanked));
            if (IsUnread)
                yield return WaitForReader();
            UIPanelService.GetPanel<PNL_PostBattle_QuestUpdates>().SetEndOfRoundInformation(endOfRoundInfo);
            FSM_CardGame.FSM.ChangeState("PostBattle_QuestResults");
        }
    }

    IEnumerator WaitForReader()
    {
        // Any input counts as well, because some systems never report that the window has the focus again.
        yield return Wait.For(() => !IsUnread || World.Input.ConsumeSkipPress());
        yield return Wait.Seconds(WakeDelay);
        var deadline = Time.Now + TimeToRead;
        yield return Wait.For(() => World.Input.ConsumeSkipPress() || Time.Now > deadline);
    }
}
