/*
 * Leads the player from a closed chest or pack to the last reward card. A caller passes the
 * rewards to SetRewards and then calls one of the StartOpeningSequence methods, which waits for
 * OnTurnOn if the panel is still hidden. The 3D scene plays first; its end raises
 * OnSequenceFinished, which runs ShowLootBoxRewards and hands the list to the scroller. The
 * scroller reports each reward through OnAllRewardsFlipped, and ShowCloseButton counts these
 * reports until the panel may be closed.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.UI;
using Quorvell.Events;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>Shows the rewards that the player has just received, for example from a chest.</summary>
public sealed partial class PNL_RewardOpening : UIPanel, IRewardOpening
{
    const float SecondsUntilCloseButtonWorks = 1.2f;

    /// <summary>Far away, so that no other camera sees the chest or the card pack.</summary>
    static readonly Vector3 StagePosition = new(0, -200, 0);

    public Template rewardPrefab = RT_RewardOpening.Template;
    public CanvasGroup backgroundCanvasGroup = null!;
    public UI_RewardOpening_RewardScroller rewardScroller = null!;
    public SceneObject closeButton = null!, nextButton = null!;
    public RT_RewardOpening? spawned3DRewardPrefab;
    public Action? OnSequenceFinished, OnAllRewardsFlipped;
    public List<RewardData> allRewardsToShow = [];
    public RewardOpeningTypes openingType;
    public int totalFlippedCards;

    RawImage chestOrPackPicture = null!;
    ArtworkImage tornPack = null!;
    SceneObject skipArea = null!;
    Action? pendingStart;
    GameBusyToken? busyToken;

    /// <summary>Combines equal cards into one reward, but keeps standard and gold copies separate.</summary>
    public void SetRewards(List<RewardData> allRewards)
    {
        allRewardsToShow = [];
        foreach (var reward in allRewards)
        {
            // Rewards of other types, or without new card data, are added as they are.
            if (reward.rewardType != (int)RewardTypes.Card || reward.cardItem?.newCardData is not { } card)
            {
                allRewardsToShow.Add(reward);
                continue;
            }
            // Each count is 0 or 1, because the server sends every copy as a reward of its own.
            if (card.countStandard > 0)
                AddCopy(card, isGold: false);
            if (card.countGold > 0)
                AddCopy(card, isGold: true);
        }

        // Standard, gold and standard copies of one card give two rewards: a standard one with
        // count 2 and a gold one with count 1. Entries made here have only one count above 0,
        // which is how the search tells them apart. Each holds its own copy of the card data, so
        // raising a count leaves the caller's reward unchanged.
        void AddCopy(PlayFabInventoryCardData card, bool isGold)
        {
            var existingCard = allRewardsToShow.Find(reward => reward.cardItem?.newCardData is { } shownCard
                && shownCard.itemId == card.itemId
                && (isGold ? shownCard.countGold : shownCard.countStandard) > 0)?.cardItem!.newCardData;
            if (existingCard is null)
                allRewardsToShow.Add(new RewardData
                {
                    rewardType = (int)RewardTypes.Card,
                    cardItem = new(new PlayFabInventoryCardData(card)
                    {
                        countStandard = isGold ? 0 : 1, countGold = isGold ? 1 : 0,
                    }),
                });
            else if (isGold)
                existingCard.countGold++;
            else
                existingCard.countStandard++;
        }
    }

    public void StartOpeningSequence_Chest(RewardOpeningTypes type, TrackedChest? chest)
    {
        if (chest is null)
        {
            Log.Error("Chest opening sequence was null");
            return;
        }
        openingType = type;
        // Clears the torn pack that an earlier pack opening may have left on the table.
        tornPack.Artwork = null;
        rewardScroller.ChestArtwork = ChestPictures.GetOpenChest(chest.ChestRarity);
        // OnSequenceFinished is read when the animation ends, not here, so handlers attached in
        // the meantime run too.
        StartWhenVisible(() => ActivateStage().StartChestOpeningSequence(chest, () => OnSequenceFinished?.Invoke()));
    }

    public void StartOpeningSequence_Pack(RewardOpeningTypes type, CardPackRarityEnum packRarity)
    {
        openingType = type;
        tornPack.Artwork = new TornPack(packRarity);
        StartWhenVisible(() => ActivateStage()
            .StartCardPackOpeningSequence(() => OnSequenceFinished?.Invoke(), packRarity));
    }

    /// <summary>Shows the rewards without a chest or a card pack.</summary>
    public void StartOpeningSequence_Normal(RewardOpeningTypes type)
    {
        openingType = type;
        tornPack.Artwork = null;
        StartWhenVisible(() =>
        {
            // No animation comes before the cards here, so the background starts at full strength
            // and the fade in ShowLootBoxRewards has nothing left to do.
            backgroundCanvasGroup.Alpha = 1;
            ShowLootBoxRewards();
        });
    }

    public void ShowLootBoxRewards()
    {
        // Unsubscribes first, so that a second end signal in the same showing does not set up the
        // rewards again. OnTurnOn subscribes it anew.
        OnSequenceFinished -= ShowLootBoxRewards;
        backgroundCanvasGroup.FadeTo(1, seconds: 1);
        chestOrPackPicture.FadeTo(0, seconds: 0.4f).Then(() => chestOrPackPicture.Enabled = false);
        spawned3DRewardPrefab!.Object.SetActive(false);
        skipArea.SetActive(false);
        rewardScroller.Object.SetActive(true);
        EventManager.Fire(this, new Au_StartLootBoxSequence());
        rewardScroller.SetupRewards(allRewardsToShow, openingType, () => OnAllRewardsFlipped?.Invoke());
    }

    /// <summary>
    /// Despite its name, OnAllRewardsFlipped calls this method after each reward. Only the last call shows the button.
    /// </summary>
    public void ShowCloseButton()
    {
        // With 3 rewards, the first two calls return here and the third goes on. Combined cards
        // count as one reward.
        if (++totalFlippedCards < allRewardsToShow.Count)
            return;
        nextButton.SetActive(false);
        closeButton.SetActive(true);
        closeButton.KillTweens();
        // A player who clicks quickly through the cards must not close the screen before seeing the last card.
        var closeGroup = closeButton.Get<CanvasGroup>()!;
        (closeGroup.Alpha, closeGroup.IsInteractable) = (0, false);
        // The button waits 0.8 seconds, fades in for 0.4 and accepts clicks only then, after 1.2.
        closeGroup.FadeTo(1, SecondsUntilCloseButtonWorks / 3).WithDelay(SecondsUntilCloseButtonWorks * 2 / 3)
            .Then(() => closeGroup.IsInteractable = true);
        rewardScroller.skipButton.SetActive(false);
        rewardScroller.ShowNumberOfNewCards();
    }

    public void CloseRewardSequence()
    {
        // A start time above 0 marks a running measurement. Setting it to -1 afterwards keeps the
        // same time from being logged twice.
        if (AnalyticsService.StartTutChestOpenTime > 0)
        {
            AnalyticsService.LogEvent(AnalyticsEventNames.tutChestUnlockTotalTime,
                (AnalyticsParameterNames.tutChestTotalTime,
                    (int)(AnalyticsService.TotalGamePlayTime - AnalyticsService.StartTutChestOpenTime)));
            AnalyticsService.StartTutChestOpenTime = -1;
        }
        rewardScroller.CleanUp();
        UIPanelService.Hide(PanelId);
        EventManager.Fire(this, new Au_Confirm());
        EventManager.Fire(this, new CloseRewardSequenceEvent());
    }

    protected override void OnInit()
    {
        // The 3D scene is created here, survives scene changes and is reused for later openings,
        // which only switch it on and off.
        spawned3DRewardPrefab = rewardPrefab.Instantiate<RT_RewardOpening>();
        spawned3DRewardPrefab.Object.LocalPosition = StagePosition;
        spawned3DRewardPrefab.Object.KeepAcrossScenes();
        spawned3DRewardPrefab.Object.SetActive(false);
        chestOrPackPicture.Texture = spawned3DRewardPrefab.Picture;
        // Subscribed here and not in OnTurnOn, which would add it again at each showing and count
        // every reward more than once.
        OnAllRewardsFlipped += ShowCloseButton;
    }

    protected override void OnTurnOn()
    {
        // Blocks challenges from friends, because a match would close this screen.
        busyToken ??= GameBusyToken.Create();
        spawned3DRewardPrefab!.Object.SetActive(false);
        // A fade left over from an earlier showing could otherwise disable the picture after the
        // new opening has enabled it.
        chestOrPackPicture.Object.KillTweens();
        chestOrPackPicture.Enabled = false;
        skipArea.SetActive(false);
        backgroundCanvasGroup.Object.KillTweens();
        backgroundCanvasGroup.Alpha = 0;
        totalFlippedCards = 0;
        closeButton.SetActive(false);
        nextButton.SetActive(true);
        // Assigning drops the handlers of earlier showings, so other code has to subscribe after
        // this point.
        OnSequenceFinished = ShowLootBoxRewards;
        rewardScroller.Object.SetActive(false);
        // Runs last, because the resets above would undo what the start switches on. The field is
        // emptied first, so that a request runs only once.
        var start = pendingStart;
        pendingStart = null;
        start?.Invoke();
    }

    protected override void OnTurnOff()
    {
        busyToken?.Release();
        busyToken = null;
        rewardScroller.CleanUp();
        spawned3DRewardPrefab!.Object.SetActive(false);
    }

    /// <summary>
    /// While the panel is inactive only the latest request is kept. On an active panel the start
    /// runs at once, without the resets in OnTurnOn.
    /// </summary>
    void StartWhenVisible(Action start)
    {
        if (Object.IsActiveSelf)
            start();
        else
            pendingStart = start;
    }

    RT_RewardOpening ActivateStage()
    {
        (chestOrPackPicture.Enabled, chestOrPackPicture.Color) = (true, Color.White);
        // A narrow window shows only the middle of the picture.
        var (imageSize, texture) = (chestOrPackPicture.RectTransform.Size, spawned3DRewardPrefab!.Picture);
        // The share of the picture's width that fits the area. A texture twice as wide as high in
        // a square area gives 1 * 1 / 2 = 0.5, so the part from 0.25 to 0.75 is shown.
        var visiblePart = MathF.Min(1, imageSize.X / imageSize.Y * texture.Height / texture.Width);
        chestOrPackPicture.UvRect = new((1 - visiblePart) / 2, 0, visiblePart, 1);
        skipArea.SetActive(true);
        // Set before the scene is switched on, because the glow takes its colour from it. Rewards
        // without a card and cards without a known rarity count as Common. The list must hold at
        // least one reward, since Max throws on an empty one.
        spawned3DRewardPrefab!.HighestRewardRarity = allRewardsToShow.Max(static reward => reward.cardItem is { } card
            ? CardService.instance.GetCardRarity(card.newCardData.itemId)?.rarityType ?? CardRarityEnum.Common
            : CardRarityEnum.Common);
        spawned3DRewardPrefab.Object.SetActive(true);
        return spawned3DRewardPrefab;
    }
}
