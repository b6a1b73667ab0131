/*
 * Takes one chest slot through its states, from locked over unlocking to unlocked and empty.
 * SetupChest has to run first: it stores the chest and the manager, finds the panel and the
 * animator, and starts a routine that refreshes the slot each second. A press reaches
 * OnChestSelected, which opens an unlocked chest directly and otherwise shows the panel with
 * StartUnlockingChest or OpenChest as its action. The end of the waiting time is noticed in
 * UpdateTimer, which then calls UnlockChest.
 */
using Korvu.Analytics;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>A slot for a chest on the shelf in the main menu.</summary>
public sealed partial class UI_MainMenu_2DChestItem : Component, IChestSlot
{
    public SceneObject noChestGroup = null!, chestLockedGroup = null!, chestUnlockingGroup = null!,
        chestUnlockedGroup = null!;
    public UILocLabelBase unlockingChestTimer = null!, lockedChestTimer = null!, chestBuyAmount = null!;
    public int chestSlotIndex;
    public ChestOpeningManager manager = null!;
    public PNL_ChestUnlockPanel chestUnlockPanel = null!;
    public TweenAnimator? tweenAnimator;

    /// <summary>
    /// Holds the pictures of the locked and the unlocking group, which have to show the same
    /// rarity.
    /// </summary>
    readonly List<ArtworkImage> closedImages = [];
    ArtworkImage openImage = null!;
    SceneObject openNowSign = null!, tapHint = null!;
    Routine? timer;

    public enum LockState { NoChest = 0, Locked = 1, Unlocking = 2, Unlocked = 3 }

    /// <summary>
    /// Null means an empty slot. Only SetupChest assigns it.
    /// </summary>
    public TrackedChest? currentChest { get; private set; }

    public LockState lockState { get; private set; }

    /// <summary>Also true while the chest is being unlocked.</summary>
    public bool IsLocked { get; private set; } = true;

    public bool IsUnlocking { get; private set; }

    /// <summary>
    /// Negative once the time has run out, and far below zero before an unlock has started, so
    /// check HasUnlockStarted before relying on it.
    /// </summary>
    public TimeSpan GetRemainingTime =>
        currentChest is null ? TimeSpan.Zero : currentChest.unlockTimer - ServerService.Now;

    /// <summary>
    /// An unlockTimer with its default value marks a chest whose unlocking hasn't begun.
    /// </summary>
    bool HasUnlockStarted => currentChest is not null && currentChest.unlockTimer != default;

    /// <summary>
    /// Can be called again for the same slot, with another chest or with null to empty it.
    /// </summary>
    public void SetupChest(TrackedChest? chest, ChestOpeningManager manager)
    {
        (this.manager, currentChest) = (manager, chest);
        chestUnlockPanel = Service.Get<UIPanelService>().GetPanel<PNL_ChestUnlockPanel>();
        tweenAnimator = Get<TweenAnimator>();
        (IsUnlocking, IsLocked) = (HasUnlockStarted, true);
        // A chest whose time has already run out is set to Unlocking here as well. The call of
        // UpdateTimer below then moves it on to Unlocked, so it has to come after this line.
        SetLockState(chest is null ? LockState.NoChest : HasUnlockStarted ? LockState.Unlocking : LockState.Locked);
        if (chest is not null)
            SetImages(chest.ChestRarity);
        UpdateTimer();
        // Without this, a second setup would leave the earlier routine running beside the new one.
        timer?.Stop();
        timer = Object.IsActive ? StartRoutine(UpdateTimerEachSecond()) : null;
    }

    /// <summary>
    /// Shows the one group that belongs to the state and hides the others. IsLocked and IsUnlocking
    /// don't follow from it, so callers set them separately.
    /// </summary>
    public void SetLockState(LockState state)
    {
        lockState = state;
        foreach (var (group, groupState) in (ReadOnlySpan<(SceneObject, LockState)>)
            [(noChestGroup, LockState.NoChest), (chestLockedGroup, LockState.Locked),
                (chestUnlockingGroup, LockState.Unlocking), (chestUnlockedGroup, LockState.Unlocked)])
            group.SetActive(groupState == state);
        Get<Button>()!.IsInteractable = state != LockState.NoChest;
    }

    public void OnChestSelected()
    {
        if (currentChest is null)
            return;
        if (IsLocked)
            GetUnlockPopupFromContext(ChooseChestUnlockContext());
        else
            OpenChest();
        tweenAnimator?.Play();
    }

    /// <summary>
    /// The slot's own unlocking is tested first, so that it isn't taken for that of another chest.
    /// A chest that needs no time gets CanStartUnlocking when nothing else is being unlocked, and
    /// StartUnlockingChest then opens it at once.
    /// </summary>
    public PNL_ChestUnlockPanel.ChestUnlockPanelContext ChooseChestUnlockContext() =>
        IsUnlocking ? PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocking
        // A chest that needs no time can be opened while another one is being unlocked.
        : manager.IsChestCurrentlyUnlocking && currentChest is { timeToOpen: 0 }
        ? PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocked
        : manager.IsChestCurrentlyUnlocking ? PNL_ChestUnlockPanel.ChestUnlockPanelContext.BlockedByOtherChest
        : PNL_ChestUnlockPanel.ChestUnlockPanelContext.CanStartUnlocking;

    /// <summary>
    /// Needs a chest in the slot, because the contents and the rarity table are read through
    /// currentChest. Only CanStartUnlocking leads to StartUnlockingChest; the other contexts lead
    /// to OpenChest.
    /// </summary>
    public void GetUnlockPopupFromContext(PNL_ChestUnlockPanel.ChestUnlockPanelContext context)
    {
        chestUnlockPanel.Show(this, context, context == PNL_ChestUnlockPanel.ChestUnlockPanelContext.CanStartUnlocking
            ? StartUnlockingChest : OpenChest, transitionContexts: false);
        chestUnlockPanel.SetTimeOnTimer();
        chestUnlockPanel.SetChestPanelContents(GetChestContents(), GetRarityTableData());
        chestUnlockPanel.SetChestBuyAmount(GetChestCostToUnlock());
    }

    public void StartUnlockingChest()
    {
        AnalyticsService.LogButtonPressed("StartUnlockingChest");
        // The slot changes only when the manager reports a successful start, so a refusal leaves
        // both the slot and the panel as they were.
        manager.StartUnlockingChest(this, started =>
        {
            if (!started)
                return;
            if (currentChest is { timeToOpen: 0 })
            {
                OpenChest();
                return;
            }
            IsUnlocking = true;
            // Showing the panel again replaces its action, so the next confirmation opens the
            // chest instead of starting the unlocking twice.
            chestUnlockPanel.Show(this, PNL_ChestUnlockPanel.ChestUnlockPanelContext.Unlocking, OpenChest,
                transitionContexts: true);
            SetLockState(LockState.Unlocking);
        });
    }

    public void OpenChest()
    {
        if (currentChest?.chestRarity == TrackedChest.TutorialRarity)
        {
            AnalyticsService.StartTutChestOpenTime = AnalyticsService.TotalGamePlayTime;
            AnalyticsService.LogEvent(AnalyticsEventNames.TutChestUnlockTime,
                (AnalyticsParameterNames.tutChestTime,
                    (int)(AnalyticsService.TotalGamePlayTime - AnalyticsService.TutorialFinishTime)));
        }
        AnalyticsService.LogButtonPressed("OpenChest");
        // The routine has to stop before the slot is shown as empty, or its next round could call
        // UnlockChest and bring the open chest back.
        timer?.Stop();
        // An unlocked chest is opened by a press on the slot, without the panel, so there may be
        // nothing to close.
        if (chestUnlockPanel.Object.IsActiveSelf)
            chestUnlockPanel.UI_ClosePopup_Confirm();
        ClaimReward();
        SetLockState(LockState.NoChest);
    }

    public void ClaimReward()
    {
        if (currentChest is null)
            return;
        manager.ClaimReward(this);
        World.Audio.Play("Claim_Reward");
    }

    public void UnlockChest()
    {
        (IsUnlocking, IsLocked) = (false, false);
        // UpdateTimer gets here each second after the time has run out, and the groups need
        // switching only once.
        if (lockState != LockState.Unlocked)
            SetLockState(LockState.Unlocked);
    }

    public int GetChestCostToUnlock() =>
        currentChest is null ? 0 : GetChestCostToUnlock(currentChest, GetRemainingTime);

    /// <summary>
    /// The full price applies until unlocking starts, then it falls with the remaining time. A
    /// chest that costs 100 and takes 3600 seconds costs 25 with 900 seconds left. With 10 seconds
    /// left, 0.28 is rounded to 0, so the price can reach zero before the time does.
    /// </summary>
    internal static int GetChestCostToUnlock(TrackedChest chest, TimeSpan remainingTime)
    {
        if (chest.unlockTimer == default)
            return (int)chest.costToUnlock;
        var remainingSeconds = (float)Math.Round(remainingTime.TotalSeconds);
        return remainingSeconds > 0 ? (int)MathF.Round(chest.costToUnlock * (remainingSeconds / chest.timeToOpen)) : 0;
    }

    public int GetChestSlotIndex() => chestSlotIndex;

    public LocID GetChestTitleLocID() => ChestPictures.GetNameId(currentChest?.ChestRarity ?? 0);

    public ChestContentsData GetChestContents() => GetChestContents(ChestData);

    public RarityTableData GetRarityTableData() => GetRarityTableData(ChestData);

    public void SetTimerText(TimeSpan time)
    {
        unlockingChestTimer.SetSubstituteStrings([$"{time.Hours}", $"{time.Minutes}"]);
        lockedChestTimer.SetSubstituteStrings([$"{time.Hours}", $"{time.Minutes}"]);
    }

    /// <summary>
    /// Takes the smallest amount from the first entry and the largest from the last, so
    /// zozoveRewardChances must be sorted by amount and must not be empty.
    /// </summary>
    internal static ChestContentsData GetChestContents(ChestRewardData chest) =>
        new(minZozove: chest.zozoveRewardChances[0].amount, maxZozove: chest.zozoveRewardChances[^1].amount,
            cards: chest.allCardPools.Sum(static pool => pool.amountRewarded));

    /// <summary>
    /// Adds up the chances of the normal cards by rarity, in thousandths: entries of 600 and 100
    /// give 0.7. A rarity without entries gets 0, because a lookup returns an empty sequence for a
    /// missing key.
    /// </summary>
    internal static RarityTableData GetRarityTableData(ChestRewardData chest)
    {
        const float standardCardsTotalChance = 1000;
        var standardCardsByRarity = chest.allCardPools.SelectMany(static pool => pool.CardPoolChance)
            .Where(static entry => !entry.goldCard).ToLookup(static entry => entry.cardRarity);
        return new([.. Enumerable.Range(0, 4).Select(rarity => new RarityTableData.RarityTableEntry(
            new LocID($"DeckBuilding_Rarity_{(CardRarityEnum)rarity}"),
            standardCardsByRarity[rarity].Sum(static entry => entry.chance) / standardCardsTotalChance))]);
    }

    ChestRewardData ChestData => ChestService.instance.allChestData.rewardsData[currentChest!.ChestRarity];

    IEnumerator UpdateTimerEachSecond()
    {
        while (currentChest is not null)
        {
            UpdateTimer();
            yield return Wait.Seconds(1);
        }
    }

    void UpdateTimer()
    {
        if (currentChest is null)
            return;
        // This case must return early: without a start time the remaining time is far below zero,
        // and the code below would unlock the chest at once.
        if (!HasUnlockStarted)
        {
            SetTimerText(TimeSpan.FromSeconds(currentChest.timeToOpen));
            lockedChestTimer.Object.SetActive(currentChest.timeToOpen > 0);
            openNowSign.SetActive(currentChest.timeToOpen == 0);
            tapHint.SetActive(currentChest.timeToOpen > 0 && !manager.IsChestCurrentlyUnlocking);
            return;
        }
        var remainingTime = GetRemainingTime;
        if (remainingTime <= TimeSpan.Zero)
            UnlockChest();
        SetTimerText(remainingTime);
        chestBuyAmount.SetTextDirectly($"{GetChestCostToUnlock()}");
    }

    void SetImages(int rarity)
    {
        foreach (var image in closedImages)
            image.Artwork = ChestPictures.GetClosedChest(rarity);
        openImage.Artwork = ChestPictures.GetOpenChest(rarity);
        ChestModel.PreloadAsync((ChestRarityEnum)rarity).Forget();
    }
}
