using Korvu.Audio;
using Korvu.Engine.Timelines;
using Korvu.Engine.Tweens;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Status;
using Korvu.UI;
using Quorvell.Events;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// Shows the progress of quests, the experience and new levels after a match. Then the main menu follows.
/// </summary>
public sealed class PNL_PostBattle_QuestUpdates : UIPanel
{
    const int MaxQuests = 4;
    const float EntryHeight = 134;
    const float ExperienceStart = 0.9f, ReadingStart = 2.4f, EndTime = 4.6f, SecondsPerQuest = 1.2f;

    readonly List<QuestProgressEntry> questEntries = [];
    readonly List<float> skipTimes = [ExperienceStart, EndTime - 0.1f];
    UI_LevelUp levelUpUI = null!;
    UI_PlayerInfo xpUI = null!;
    Timeline director = null!;
    Theatre theatre = null!;
    RectTransform scrollArea = null!;
    SceneObject noQuestsHint = null!;

    public EndOfRoundInformation? endOfRoundInfo;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_PostBattle_QuestUpdates>(
            CardGame_UIPanelIds.PostBattle_QuestResults, static panel =>
            {
                panel.theatre = Theatre.AddTo(panel.Object);
                var scroll = panel.theatre.Stage.AddHangingScroll(Palette.Blue);
                scroll.Area.Place(new(0.5f), new(0, 40), new(1040, GetScrollHeight(MaxQuests)));
                panel.scrollArea = scroll.Area;
                var list = scroll.Object.AddArea("Quests");
                list.Fill(60, 50, 60, 158);
                var title = scroll.Object.AddTitleBand(LocIDs.Quests_Title, Palette.Rose);
                title.Background.Place(new(0.5f, 1), new(0, -26), new(620, 88));
                for (var i = 0; i < MaxQuests; i++)
                {
                    var entry = QuestProgressEntry.AddTo(list.Object);
                    entry.Area.Place(new(0.5f, 1), new(0, -i * EntryHeight), QuestProgressEntry.Size);
                    panel.questEntries.Add(entry);
                }
                var noQuestsHint = list.Object.AddArea("Nothing");
                noQuestsHint.Fill();
                panel.noQuestsHint = noQuestsHint.Object;
                panel.noQuestsHint.AddCharacter("thinker").Area.Fill(60, 80, 60, 0);
                panel.noQuestsHint.AddLabel(LocIDs.PostBattle_NoQuests, TextStyle.PopupText)
                    .Area.FillPart(Vector2.Zero, new(1, 0), 0, 0, 0, -76);
                panel.xpUI = panel.theatre.AddExperienceBar();
                panel.theatre.AddSkipHint();
                panel.director = panel.Object.Add<Timeline>(timeline => timeline
                    .Animate(0, 0.45f, amount =>
                        scroll.Area.AnchoredPosition = new(0, 40 + 900 * (1 - amount)), Ease.OutBack)
                    .SignalAt(ExperienceStart, panel.SIG_ShowXPUI)
                    .SignalAt(ReadingStart, panel.SlowDownForReading)
                    .SignalAt(EndTime, panel.SIG_ShowRematch));
                panel.levelUpUI = UI_LevelUp.AddTo(panel.Object);
            });

    public void SetEndOfRoundInformation(EndOfRoundInformation info) => endOfRoundInfo = info;

    public void SIG_ShowXPUI()
    {
        if (endOfRoundInfo is { } info)
            xpUI.SetExperienceBar(info.previousUserData.playerExperienceData, info.newUserData.playerExperienceData);
    }

    public void SIG_ShowRematch()
    {
        if (endOfRoundInfo?.matchResultsData?.rewardUnlockData is not { unlockRewards.Count: > 0 } rewards)
        {
            OpenMainMenu();
            return;
        }
        levelUpUI.Object.SetActive(true);
        levelUpUI.Show(endOfRoundInfo.previousUserData.playerExperienceData.playerLevel,
            endOfRoundInfo.newUserData.playerExperienceData.playerLevel, rewards, () =>
        {
            levelUpUI.Object.SetActive(false);
            OpenMainMenu();
        });
    }

    /// <summary>Finds the quests that made progress in the match, each with its progress before the match.</summary>
    internal static List<(TrackedQuestData Quest, int Before)> FindQuestsWithProgress(AllTrackedQuestData quests,
        AllTrackedQuestData previousQuests)
    {
        return [.. GetActiveQuests(quests).Where(static quest => !quest.claimed)
            .Select(quest => (Quest: quest, Before: GetPreviousAmount(quest)))
            .Where(static row => row.Quest.currentAmount > row.Before).Take(MaxQuests)];

        int GetPreviousAmount(TrackedQuestData quest) => GetActiveQuests(previousQuests).FirstOrDefault(
            old => old.playfabQuestData!.questID == quest.playfabQuestData!.questID)?.currentAmount ?? 0;

        static IEnumerable<TrackedQuestData> GetActiveQuests(AllTrackedQuestData quests) =>
            quests.allQuests.Values.SelectMany(static group => group.allActiveQuests.Values)
                .Where(static quest => quest.playfabQuestData is not null);
    }

    protected override void OnShowCalled()
    {
        levelUpUI.Object.SetActive(false);
        theatre.Open(1);
        theatre.SetResult(GameNetworkClient.Instance is not { localPlayerWon: false }, hasText: true);
        if (endOfRoundInfo is { } info)
        {
            // The bar starts with the experience before the match.
            xpUI.SetExperienceBar(null, info.previousUserData.playerExperienceData);
            ShowQuests(FindQuestsWithProgress(QuestsService.instance.GetTrackData(), info.previousQuests));
        }
        director.Speed = 1;
        director.Play();
    }

    protected override void Update()
    {
        if (!director.IsPlaying || !World.Input.ConsumeSkipPress())
            return;
        director.SkipToNext(skipTimes);
        EventManager.Fire(this, new Au_Skip());
    }

    void ShowQuests(List<(TrackedQuestData Quest, int Before)> quests)
    {
        noQuestsHint.SetActive(quests.Count == 0);
        scrollArea.SizeDelta =
            new(scrollArea.SizeDelta.X, GetScrollHeight(quests.Count == 0 ? MaxQuests : quests.Count));
        for (var i = 0; i < questEntries.Count; i++)
        {
            questEntries[i].Object.SetActive(i < quests.Count);
            if (i < quests.Count)
                questEntries[i].Show(quests[i].Quest, quests[i].Before);
        }
    }

    /// <summary>Slows the rest of the animation down, so that the player has enough time to read all quests.</summary>
    void SlowDownForReading()
    {
        const float remainingTime = EndTime - ReadingStart;
        director.Speed = remainingTime
            / (remainingTime + SecondsPerQuest * (1 + questEntries.Count(static entry => entry.Object.IsActiveSelf)));
    }

    static float GetScrollHeight(int questCount) => 214 + questCount * EntryHeight;

    static void OpenMainMenu()
    {
        var hasWon = GameNetworkClient.Instance is { localPlayerWon: true };
        // There is no rematch: this state leads to the main menu.
        FSM_CardGame.FSM.ChangeState("Rematch");
        if (hasWon)
            AppReviewService.instance?.TryShowReview();
    }

    /// <summary>Shows examples of quests and experience, without a match.</summary>
    internal void ShowSample(List<(TrackedQuestData Quest, int Before)> quests, PlayerExperienceDataPair experience)
    {
        director.SignalAt(1.5f, director.Pause);
        ShowQuests(quests);
        xpUI.SetExperienceBar(experience.Before, experience.After);
    }

    internal readonly record struct PlayerExperienceDataPair(UserCoreData.PlayerExperienceData Before,
        UserCoreData.PlayerExperienceData After);
}
