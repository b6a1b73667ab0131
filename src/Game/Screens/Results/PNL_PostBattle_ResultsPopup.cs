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
/// Shows how a match has ended, while the server counts it. After a ranked one the rank comes over it; then it leads on to the quests.
/// </summary>
public sealed class PNL_PostBattle_ResultsPopup : UIPanel
{
    /// <summary>In seconds. The key that wakes the screen does not close the results.</summary>
    const float WakingTime = 1.2f;

    /// <summary>In seconds, for a player who has come back.</summary>
    const float TimeToRead = 8;

    readonly List<float> skipTimes = [6.4f];
    BigWord resultsText = null!;
    Theatre theatre = null!;
    Timeline director = null!;
    RT_PostBattle renderTextureObject = null!;
    UI_PlayerInfo xpUI = null!;
    LastBlow lastBlow = null!;
    SceneObject skipHint = null!;
    internal EndOfRoundInformation endOfRoundInfo = new();
    float rankScreenTimeSkip;
    int deedsAtEnd;
    bool hasWon, rankScreenSkip, pastSkipThreshold, rankupComplete;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_PostBattle_ResultsPopup>(CardGame_UIPanelIds.PostBattle_ResultsPopup, static panel =>
    {
        panel.theatre = Theatre.AddTo(panel.Object);
        panel.resultsText = panel.theatre.Air.AddVerdict();
        panel.lastBlow = LastBlow.AddTo(panel.theatre.Air, rope: 190);
        // Across from the banner of the rank, and above the chest.
        panel.lastBlow.Area.At(Vector2.One, new(-63, -152), default);
        panel.xpUI = panel.theatre.AddExperience();
        panel.skipHint = panel.theatre.AddSkipHint();
        panel.director = panel.Object.Add<Timeline>(show => show
            .Stage(panel.theatre, panel.resultsText)
            .At(1, panel.SIG_MoveKorvuPlinth)
            .At(1.7f, panel.SIG_WaitForResults)
            .At(1.8f, panel.SIG_UnlockChest)
            .At(3.4f, panel.SIG_EnableSkipFunction));
        panel.director.Length = 6.5f;
        panel.director.Stopped += panel.Complete;
    });

    /// <summary>Something to look at where there was no match.</summary>
    internal (Korvu_LocalData Look, bool HasWon, EndOfRoundInformation Match)? Sample { get; set; }

    /// <summary>Then the page stays as long as in a match with a stranger, and whoever has read it leads on himself.</summary>
    bool HasNews => endOfRoundInfo.ending is not null || endOfRoundInfo.HasNoRoom(hasWon);

    /// <summary>The player was away at the end, or has lost and done nothing since.</summary>
    bool IsUnread => Battle.IsPlayerAway || (!hasWon && World.Input.Deeds == deedsAtEnd);

    PNL_GameplayUI Battle => UIPanelService.GetPanel<PNL_GameplayUI>();

    bool IsRanked => endOfRoundInfo.matchType == GameModeType.Ranked;

    /// <summary>Nothing is to be waited for before the server has answered.</summary>
    public void SIG_WaitForResults()
    {
        if (endOfRoundInfo.fetchComplete)
            return;
        director.Pause();
        StartRoutine(GoOn());

        IEnumerator GoOn()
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
            // Over the plinth, where it does not cover the creature's face.
            Service.Get<TextAlertService>().ShowTextAlert(endOfRoundInfo.ReasonForVoid, _height: -370);
        // Without an answer nobody knows of a chest.
        if (!hasWon || endOfRoundInfo.IsVoid || endOfRoundInfo.matchResultsData is not { } answer)
            return;
        if (answer.chestReward?.chestItem is { } won)
            renderTextureObject.ChestObtained(won.newChestData.ChestRarity, chestSlotsFull: false);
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
        // A click that comes while the curtain still opens must not skip what the last match allowed.
        (rankScreenSkip, pastSkipThreshold, rankupComplete) = (false, false, false);
        hasWon = Sample?.HasWon ?? GameNetworkClient.Instance is { localPlayerWon: true };
        deedsAtEnd = World.Input.Deeds;
        theatre.SetMood(hasWon);
        resultsText.Proclaim(hasWon);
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
        if (KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0) is { } look)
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
            if (!World.Input.WantsToSkip)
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

    /// <summary>Reports the match and what it did for the quests, and notes how the player stood before and stands now.</summary>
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
            // The server counts for quests what it knows to have happened.
            await QuestsService.instance.SendUpdatedTrackedQuestData();
        }
        catch (Exception error)
        {
            // The player must get on all the same.
            Log.Unhandled(error);
        }
        finally
        {
            info.newUserData = new UserCoreData(player.userCoreData);
            // The record still has what the match before brought.
            if (info.HasBroughtNothing)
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
        StartRoutine(LeadOn());

        IEnumerator LeadOn()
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
        // Some systems never tell that the window has the focus again.
        yield return Wait.For(() => !IsUnread || World.Input.WantsToSkip);
        yield return Wait.Seconds(WakingTime);
        var latest = Time.Now + TimeToRead;
        yield return Wait.For(() => World.Input.WantsToSkip || Time.Now > latest);
    }
}
