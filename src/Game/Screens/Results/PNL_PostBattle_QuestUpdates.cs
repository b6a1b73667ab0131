/*
 * Plays the summary after a match along a timeline: the quest paper drops in, the experience bar
 * grows, time slows for reading, and SIG_ShowRematch leads on to the level-up view or straight to
 * the main menu. SetEndOfRoundInformation has to come before the panel is shown, because
 * OnShowCalled fills the paper and the bar from that data. Skip input jumps along the same
 * timeline. The quest entries are created once and reused for each match.
 */
using Korvu.Audio;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Status;
using Korvu.UI;
using Quorvell.Events;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

/// <summary>Shows the progress of quests, the experience and new levels after a match.</summary>
public sealed class PNL_PostBattle_QuestUpdates : UIPanel
{
    const int MaxQuestCount = 4;
    const float EntryHeightWithGap = 134;
    /// <summary>
    /// Times on the timeline, except for the last value, which is real time added per quest by
    /// SlowDownForReading.
    /// </summary>
    const float ExperienceStartTime = 0.9f, ReadingStartTime = 2.4f, EndTime = 4.6f, ReadingSecondsPerQuest = 1.2f;

    readonly List<QuestProgressEntry> questEntries = [];

    /// <summary>
    /// The second target is 4.5, just before EndTime, so the call that leaves this screen is still
    /// ahead after a skip.
    /// </summary>
    readonly List<float> skipTargetTimes = [ExperienceStartTime, EndTime - 0.1f];
    UI_LevelUp levelUpUI = null!;
    UI_PlayerInfo xpUI = null!;
    Timeline director = null!;
    Theatre theatre = null!;
    RectTransform questPaperArea = null!;
    SceneObject noQuestsHint = null!;

    public EndOfRoundInformation? endOfRoundInfo;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_QuestUpdates>(
            CardGame_UIPanelIds.PostBattle_QuestResults, static panel =>
            {
                panel.theatre = Theatre.AddTo(panel.Object);
                var questPaper = panel.theatre.Stage.AddPaperScrollWithHorizontalRods(Palette.Blue);
                questPaper.Area.Place(
                    anchor: new(0.5f), position: new(0, 40), size: new(1040, GetQuestPaperHeight(MaxQuestCount)));
                panel.questPaperArea = questPaper.Area;
                var list = questPaper.Object.AddArea("Quests");
                list.Fill(left: 60, bottom: 50, right: 60, top: 158);
                var title = questPaper.Object.AddTitleOnBand(LocIDs.Quests_Title, Palette.Rose);
                title.ParentArea.Place(anchor: new(0.5f, 1), position: new(0, -26), size: new(620, 88));
                for (var i = 0; i < MaxQuestCount; i++)
                {
                    var entry = QuestProgressEntry.AddTo(list.Object);
                    entry.Area.Place(anchor: new(0.5f, 1), position: new(0, -i * EntryHeightWithGap),
                        QuestProgressEntry.Size);
                    panel.questEntries.Add(entry);
                }
                var hintArea = list.Object.AddArea("Nothing");
                hintArea.Fill();
                panel.noQuestsHint = hintArea.Object;
                panel.noQuestsHint.AddCutoutPicture("thinker").Area.Fill(left: 60, bottom: 80, right: 60);
                panel.noQuestsHint.AddLabel(LocIDs.PostBattle_NoQuests, TextStyle.PopupText)
                    .Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), top: -76);
                panel.xpUI = panel.theatre.AddExperiencePanel();
                panel.theatre.AddSkipHint();
                // The paper starts 900 above its place and drops in 0.45 seconds. Ease.OutBack
                // runs past 1 for a moment, so the paper dips a little below 40 before it settles.
                panel.director = panel.Object.Add<Timeline>(timeline => timeline
                    .Animate(0, 0.45f, progress =>
                        questPaper.Area.AnchoredPosition = new(0, 40 + 900 * (1 - progress)), Ease.OutBack)
                    .CallAt(ExperienceStartTime, panel.SIG_ShowXPUI)
                    .CallAt(ReadingStartTime, panel.SlowDownForReading)
                    .CallAt(EndTime, panel.SIG_ShowRematch));
                panel.levelUpUI = UI_LevelUp.AddTo(panel.Object);
            });

    public void SetEndOfRoundInformation(EndOfRoundInformation info) => endOfRoundInfo = info;

    public void SIG_ShowXPUI()
    {
        // OnShowCalled has already set the bar to the old experience, so it now moves on from
        // there to the new.
        if (endOfRoundInfo is { } info)
            xpUI.SetExperienceBar(info.previousUserData.playerExperienceData, info.newUserData.playerExperienceData);
    }

    /// <summary>Despite its name, shows new levels and then opens the main menu.</summary>
    public void SIG_ShowRematch()
    {
        // A null anywhere along this chain counts as no rewards, just like an empty list. It is
        // the rewards that decide here, not the level: without them the level-up view is left out.
        if (endOfRoundInfo?.matchResultsData?.rewardUnlockData is not { unlockRewards.Count: > 0 } rewards)
        {
            OpenMainMenu();
            return;
        }
        levelUpUI.Object.SetActive(true);
        // The main menu opens from the callback, so it waits until the level-up view reports that
        // it is done.
        levelUpUI.Show(endOfRoundInfo.previousUserData.playerExperienceData.playerLevel,
            endOfRoundInfo.newUserData.playerExperienceData.playerLevel, rewards, () =>
        {
            levelUpUI.Object.SetActive(false);
            OpenMainMenu();
        });
    }

    internal static List<(TrackedQuestData Quest, int OldProgress)> FindQuestsWithProgress(AllTrackedQuestData quests,
        AllTrackedQuestData previousQuests)
    {
        // Keeps unclaimed quests whose amount has grown, up to the number of entries on the paper.
        // A quest that went from 2 to 3 is listed with an old progress of 2; one that stayed at 3
        // is dropped.
        return [.. GetActiveQuests(quests).Where(static quest => !quest.claimed)
            .Select(quest => (Quest: quest, OldProgress: GetPreviousAmount(quest)))
            .Where(static result => result.Quest.currentAmount > result.OldProgress).Take(MaxQuestCount)];

        // Quests are matched by questID. One that was not there before counts from 0, so a new
        // quest with an amount of 1 also shows as progress.
        int GetPreviousAmount(TrackedQuestData quest) => GetActiveQuests(previousQuests).FirstOrDefault(
            previousQuest => previousQuest.playfabQuestData!.questID == quest.playfabQuestData!.questID)
            ?.currentAmount ?? 0;

        // Leaving out quests without playfabQuestData is what allows GetPreviousAmount to read
        // questID without a null check.
        static IEnumerable<TrackedQuestData> GetActiveQuests(AllTrackedQuestData quests) =>
            quests.allQuests.Values.SelectMany(static group => group.allActiveQuests.Values)
                .Where(static quest => quest.playfabQuestData is not null);
    }

    protected override void OnShowCalled()
    {
        levelUpUI.Object.SetActive(false);
        theatre.OpenCurtains(openness: 1);
        // Without a network client this counts as a win, whereas OpenMainMenu asks for a certain
        // win.
        theatre.SetResult(isWon: GameNetworkClient.Instance is not { localPlayerWon: false }, hasLessConfetti: true);
        if (endOfRoundInfo is { } info)
        {
            xpUI.SetExperienceBar(_beforeData: null, info.previousUserData.playerExperienceData);
            ShowQuests(FindQuestsWithProgress(QuestsService.instance.GetTrackData(), info.previousQuests));
        }
        // SlowDownForReading leaves the timeline slowed, so without this reset the next show would
        // start at that pace.
        director.Speed = 1;
        director.Play();
    }

    protected override void Update()
    {
        // The order matters: the skip input is consumed only while the timeline plays and is
        // otherwise left for others.
        if (!director.IsPlaying || !World.Input.ConsumeSkipInput())
            return;
        director.SkipToNextOf(skipTargetTimes);
        EventManager.Fire(this, new Au_Skip());
    }

    void ShowQuests(List<(TrackedQuestData Quest, int OldProgress)> quests)
    {
        noQuestsHint.SetActive(quests.Count == 0);
        // An empty list keeps the full height of 214 + 4 * 134 = 750, as the picture and the hint
        // need the room. Two quests give 482.
        questPaperArea.SizeDelta =
            new(questPaperArea.SizeDelta.X, GetQuestPaperHeight(quests.Count == 0 ? MaxQuestCount : quests.Count));
        for (var i = 0; i < questEntries.Count; i++)
        {
            questEntries[i].Object.SetActive(i < quests.Count);
            if (i < quests.Count)
                questEntries[i].Show(quests[i].Quest, quests[i].OldProgress);
        }
    }

    void SlowDownForReading()
    {
        const float remainingTime = EndTime - ReadingStartTime;
        var visibleQuestCount = questEntries.Count(static entry => entry.Object.IsActiveSelf);
        // Stretches the rest of the timeline by 1.2 seconds per visible quest, plus 1.2 in any
        // case. With two quests the speed is 2.2 / (2.2 + 3.6), about 0.38, so the remaining 2.2
        // take 5.8 seconds.
        director.Speed = remainingTime / (remainingTime + ReadingSecondsPerQuest * (1 + visibleQuestCount));
    }

    static float GetQuestPaperHeight(int questCount) => 214 + questCount * EntryHeightWithGap;

    static void OpenMainMenu()
    {
        // Read before the state changes, so that the request for a review does not depend on what
        // the change does to the client.
        var hasWon = GameNetworkClient.Instance is { localPlayerWon: true };
        // Despite its name, the state "Rematch" leads to the main menu.
        FSM_CardGame.FSM.ChangeState("Rematch");
        if (hasWon)
            AppReviewService.instance?.TryShowReview();
    }

    internal void ShowSample(List<(TrackedQuestData Quest, int OldProgress)> quests, ExperienceChange experience)
    {
        // The pause falls after the experience step and before the slowdown, so the sample stands
        // still and never reaches the main menu.
        director.CallAt(1.5f, director.Pause);
        ShowQuests(quests);
        xpUI.SetExperienceBar(experience.Before, experience.After);
    }

    internal readonly record struct ExperienceChange(UserCoreData.PlayerExperienceData Before,
        UserCoreData.PlayerExperienceData After);
}
