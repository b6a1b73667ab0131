/*
 * Shows one quest and handles its claim and reroll buttons. Setup stores the quest, chooses which
 * state object is visible and fills in the texts, so it must run before SetDescription,
 * SetRewardData or SetProgress, which read assignedTrackData. A claim is handed to the PNL_Quests
 * above this item. A reroll asks the server and, on success, runs Setup again with the new quest.
 * The item reaches the reroll buttons of its neighbours only through setRerollButtonsCallback.
 */
using Korvu.Analytics;
using static Korvu.Records.Backend.PlayfabDataClasses.AllTrackedQuestData;

namespace Korvu.Game.Screens.Quests;

/// <summary>A quest with a button to claim its reward or to exchange ("reroll") the quest.</summary>
public sealed partial class UI_Quest_DisplayItem : Component
{
    /// <summary>Values of <see cref="RerollQuestResultData.state"/>.</summary>
    const int CannotReroll = 0, Rerolled = 2;

    public RectTransform rectTransform = null!;
    /// <summary>
    /// Setup leaves exactly one of the first four visible. The spinner shows while a reroll waits
    /// for the server.
    /// </summary>
    public SceneObject active = null!, completed = null!, claimed = null!, completedCantClaim = null!,
        reRollLoadingSpinner = null!;
    public UILocLabelTextMesh rewardTextLoc = null!, DescriptionLocLabel = null!, progressText = null!;
    public Bar progressFillAmount = null!;
    public Button reRollButton = null!;
    public TrackedQuestData? assignedTrackData;
    public bool isCompleted, canBeClaimed;
    public Action<RerollButtonState>? setRerollButtonsCallback;

    public enum AnimState { Idle = 0, ClaimNow = 1, Claimed = 2 }

    public enum RerollButtonState { off = 0, noninteractable = 1, on = 2 }

    static QuestsService Quests => QuestsService.instance;

    public void Setup(TrackedQuestData quest, bool canbeClaimed, Action<RerollButtonState>? setRerollButtonsCallback)
    {
        (assignedTrackData, canBeClaimed, this.setRerollButtonsCallback) =
            (quest, canbeClaimed, setRerollButtonsCallback);
        // Setup also runs on an item already in use, after a claim or a reroll, so what the
        // previous quest showed is hidden first.
        foreach (var objectToHide in (ReadOnlySpan<SceneObject>)
            [active, completed, claimed, completedCantClaim, reRollLoadingSpinner])
            objectToHide.SetActive(false);
        var questData = quest.playfabQuestData!;
        // Must be set before SetRerollButtonState, which hides the button of a completed quest.
        isCompleted = quest.currentAmount >= questData.requiredAmount;
        SetRerollButtonState(Quests.HasRerolledQuest(questData.questType) ? RerollButtonState.off
            : RerollButtonState.on, ignoreDebug: false);
        SetDescription();
        ArrangeContents();
        progressAndReward.SetActive(!quest.claimed);
        if (quest.claimed)
        {
            SetAnimState(AnimState.Claimed);
            claimed.SetActive(true);
            return;
        }
        // With 2 of 3 done, active is shown. With 3 of 3, canbeClaimed decides between completed
        // and completedCantClaim.
        SetAnimState(isCompleted ? AnimState.ClaimNow : AnimState.Idle);
        (!isCompleted ? active : canbeClaimed ? completed : completedCantClaim).SetActive(true);
        SetRewardData();
        SetProgress();
    }

    public void SetupAfterClaim(TrackedQuestData quest) => Setup(quest, canBeClaimed, setRerollButtonsCallback);

    /// <summary>The progress from 0 to 1, or -1 for a claimed quest.</summary>
    public float GetCompletionLerp() => assignedTrackData is { claimed: false, playfabQuestData: { } questData } quest
        ? (float)quest.currentAmount / questData.requiredAmount : -1;

    /// <summary>
    /// A claimed, completed or unclaimable quest turns the requested state into off. Otherwise the
    /// debug setting for the quest type can force on, unless ignoreDebug is true, as when the group
    /// switches its buttons during a reroll.
    /// </summary>
    public void SetRerollButtonState(RerollButtonState state, bool ignoreDebug)
    {
        if (assignedTrackData is not { claimed: false } quest || !canBeClaimed || isCompleted)
            state = RerollButtonState.off;
        else if (!ignoreDebug && QuestsService.DEBUG_FORCEREROLL[quest.playfabQuestData!.questType])
            state = RerollButtonState.on;
        reRollButton.Object.SetActive(state != RerollButtonState.off);
        reRollButton.IsInteractable = state != RerollButtonState.noninteractable;
    }

    public void SetRewardData()
    {
        var reward = assignedTrackData!.playfabQuestData!.questReward;
        var givesCoins = reward.rewardType == (int)RewardTypes.Zozove;
        coin.SetActive(givesCoins);
        star.SetActive(reward.rewardType == (int)RewardTypes.XP);
        // A reward of another type leaves both icons hidden and clears the text.
        if (givesCoins || star.IsActiveSelf)
            rewardTextLoc.Set(givesCoins ? LocIDs.Quests_Reward_Zozove : LocIDs.Quests_Reward_XP,
                [$"{reward.SimpleInt?.rewardValue ?? 0}"]);
        else
            rewardTextLoc.SetTextDirectly("");
    }

    public void SetProgress()
    {
        // For 2 of 5 the bar gets 0.4. Setup skips this method for a claimed quest, whose -1
        // serves the sorting of the list.
        progressFillAmount.Amount = GetCompletionLerp();
        var quest = assignedTrackData!;
        progressText.SetTextDirectly($"{quest.currentAmount}/{quest.playfabQuestData!.requiredAmount}");
    }

    public void SetDescription()
    {
        var questData = assignedTrackData!.playfabQuestData!;
        // A quest without a local row gets an empty LocID instead of a null reference error.
        var textRow = Quests.localQuestData.allLocalQuestData.Find(row => row.questID == questData.questID);
        DescriptionLocLabel.Set(new LocID(textRow?.locString ?? ""), [$"{questData.requiredAmount}"]);
    }

    public void ClaimReward()
    {
        AnalyticsService.LogButtonPressed("ClaimQuestReward");
        Object.GetInParents<PNL_Quests>()!.ClaimReward(assignedTrackData!, this).Forget();
    }

    public void OnClick_ReRoll()
    {
        AnalyticsService.LogButtonPressed("RerollQuest");
        reRollLoadingSpinner.SetActive(true);
        // The buttons go off before the request starts, so that no second reroll is sent from them
        // while the first is pending.
        setRerollButtonsCallback?.Invoke(RerollButtonState.off);
        Reroll().Forget();
    }

    public async Task Reroll()
    {
        var questData = assignedTrackData!.playfabQuestData!;
        RerollQuestResultData? result = null;
        try
        {
            result = await ServerService.User.UserPlayerData.RerollQuest(new(questData.questType, questData.questID,
                QuestsService.DEBUG_FORCEREROLL[questData.questType]));
        }
        finally
        {
            // The item may be destroyed during the wait, for example when its list is set up
            // again. The finally block hides the spinner even if the call throws.
            if (this.IsAlive())
                reRollLoadingSpinner.SetActive(false);
        }
        if (!this.IsAlive())
            return;
        // If this quest cannot be exchanged, the player may still exchange another one.
        setRerollButtonsCallback?.Invoke(
            result is { state: CannotReroll } ? RerollButtonState.on : RerollButtonState.off);
        // A null result has also switched the buttons off above. Without the state Rerolled and
        // new quest data, the old quest stays on display.
        if (result is null)
            Log.Error("Reroll Quest Result is null");
        else if (result is { state: Rerolled, questData: { } newQuest })
            Setup(newQuest, canBeClaimed, setRerollButtonsCallback);
    }
}
