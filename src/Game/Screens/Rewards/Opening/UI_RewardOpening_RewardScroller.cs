/*
 * Shows a list of rewards and turns them over as the row scrolls. SetupRewards clears the old row,
 * builds the items and then lets Update run, either after one frame or after the flight out of the
 * chest. Update is the centre of the code: it measures each item's offset from the middle and
 * derives scale, tilt, flip, gems, title and arrows from it. Clicks and drags therefore just move
 * the row, and Update does the rest.
 */
using Korvu.Engine.Tweens;
using Ozl.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A row of rewards, each of which turns over when it reaches the middle of the screen.</summary>
public sealed partial class UI_RewardOpening_RewardScroller : Component
{
    /// <summary>As a fraction of the distance between two rewards.</summary>
    const float FlipDistanceFromCenter = 0.25f;

    const float MaxSpeedToSnap = 50, Spacing = 80, TiltDegreesPerItem = 4;

    /// <summary>
    /// These two serve cards and Zozove; BuildRewardCard takes the template for other types
    /// directly from its class.
    /// </summary>
    public Template rewardItem_Card = UI_RewardOpening_RewardItem_Card.Template,
        rewardItem_Zozove = UI_RewardOpening_RewardItem_Zozove.Template;
    public RectTransform rect = null!, contentHolder = null!;
    public SceneObject centerScreen = null!, chestCenter = null!, skipButton = null!;
    public StackLayout layoutGroup = null!;
    public KorvuScrollRect scrollRect = null!;
    /// <summary>
    /// Update does nothing while canUpdateScales is false, so the items can be laid out or animated
    /// by other code in the meantime.
    /// </summary>
    public bool canUpdateScales, dragging;
    public List<UI_RewardOpening_RewardItem> allSpawnedCards = [];
    public Vector3 minCardSize = new(0.8f), maxCardSize = new(1.22f);

    RarityGemRow gemRow = null!;
    ArchedLabel title = null!;
    /// <summary>
    /// Remembers whose title is shown, so that its entrance plays once per arrival and not in every
    /// frame.
    /// </summary>
    UI_RewardOpening_RewardItem? itemWithVisibleTitle;
    Image darkOverlay = null!, flashOverlay = null!;
    SceneObject newCardsSign = null!;
    UILocLabelTextMesh newCardsLabel = null!;
    ArtworkImage chestPainting = null!;
    Button[] arrows = [];
    /// <summary>
    /// Both stay set for the rest of the current row; CleanUp resets them.
    /// </summary>
    bool isSkippingToEnd, isSkippingChestAnimation;
    Routine? snapRoutine;

    internal Artwork? ChestArtwork { set => chestPainting.Artwork = value; }

    static float ItemDistance => UI_RewardOpening_RewardItem.Size.X + Spacing;

    /// <summary>
    /// Half the visible width, counted in items: a width of five item distances gives 2.5.
    /// </summary>
    float ItemsFromCenterToEdge => rect.Size.X / 2 / ItemDistance;

    /// <summary>
    /// Also true for an empty list, so callers for which that matters must check the count.
    /// </summary>
    bool AreAllFrontsVisible => allSpawnedCards.TrueForAll(static item => item.IsFrontVisible);

    /// <summary>
    /// Replaces the current row. Each item receives OnAllRewardsFlipped, and the type decides
    /// whether the rewards appear at once or fly out of the chest first.
    /// </summary>
    public void SetupRewards(List<RewardData> allRewardsToShow, RewardOpeningTypes type, Action OnAllRewardsFlipped)
    {
        CleanUp();
        skipButton.SetActive(false);
        gemRow.SocketCount = allRewardsToShow.Count;
        var rowWidth = 0f;
        foreach (var reward in allRewardsToShow)
        {
            BuildRewardCard(reward, OnAllRewardsFlipped);
            rowWidth += ItemDistance;
        }
        // The margins allow the first and the last item to reach the middle.
        var margin = (rect.Size.X - UI_RewardOpening_RewardItem.Size.X) / 2;
        layoutGroup.Padding = new(margin, 0, margin, 0);
        // The content is (n - 1) item distances plus one view wide, so six rewards add five
        // distances to the view. A scroll fraction of 0 then centres the first item and 1 the
        // last, as GetFractionThatCenters assumes.
        contentHolder.Place(new(0, 0.5f), new(0, -44), new(rowWidth + rect.Size.X - ItemDistance, rect.Size.Y));
        scrollRect.ScrolledFraction = Vector2.Zero;
        // Removing the handler first keeps it attached once, however often rewards are set up.
        scrollRect.OnDragEvent -= Dragging;
        scrollRect.OnDragEvent += Dragging;
        // The routine shows the skip button and allows updates itself when the flight is over.
        if (type == RewardOpeningTypes.ChestOpening)
        {
            StartRoutine(FlyRewardsOutOfChest());
            return;
        }
        skipButton.SetActive(true);
        StartRoutine(EnableUpdate());

        // Before the layout has run, the item positions are not valid, and Update could turn over
        // the wrong items.
        IEnumerator EnableUpdate()
        {
            yield return Wait.EndOfFrame;
            canUpdateScales = true;
        }
    }

    /// <summary>
    /// Adds one item at the end of the row. Its index in allSpawnedCards is also its position from
    /// the left and its gem socket.
    /// </summary>
    public void BuildRewardCard(RewardData data, Action OnAllRewardsFlipped)
    {
        var template = (RewardTypes)data.rewardType switch
        {
            RewardTypes.Card => rewardItem_Card,
            RewardTypes.Zozove => rewardItem_Zozove,
            _ => UI_RewardOpening_RewardItem_Other.Template,
        };
        var item = template.Instantiate<UI_RewardOpening_RewardItem>(contentHolder.Object);
        item.SetRewardData(data, OnAllRewardsFlipped);
        allSpawnedCards.Add(item);
    }

    /// <summary>
    /// Returns to the state before any reward was shown. It must run before new items are built,
    /// since it destroys everything in allSpawnedCards.
    /// </summary>
    public void CleanUp()
    {
        canUpdateScales = false;
        foreach (var item in allSpawnedCards)
            item.Object.Destroy();
        allSpawnedCards = [];
        itemWithVisibleTitle = null;
        isSkippingToEnd = isSkippingChestAnimation = false;
        chestPainting.Object.SetActive(false);
        newCardsSign.SetActive(false);
        Array.ForEach(arrows, static arrow => arrow.Object.SetActive(false));
        title.Object.SetActive(false);
    }

    /// <summary>
    /// Each click takes the first step that applies: nothing if all fronts are visible, otherwise
    /// skip on to the end, cut short a trembling item, or scroll to the first item not yet flipped.
    /// Update turns that item over when it comes near the middle.
    /// </summary>
    public void ShowNextCard()
    {
        dragging = false;
        // Set before the early returns, so a click also shortens the flight out of the chest.
        isSkippingChestAnimation = true;
        if (AreAllFrontsVisible)
            return;
        if (isSkippingToEnd)
        {
            SkipToEnd();
            return;
        }
        if (allSpawnedCards.Find(static item => item.IsTrembling) is { } tremblingItem)
        {
            tremblingItem.SkipSuspense();
            return;
        }
        if (allSpawnedCards.Find(static item => !item.flipped) is { } nextItem)
            ScrollTo(GetFractionThatCenters(nextItem), seconds: 0.2f);
    }

    /// <summary>
    /// Scrolls through the whole row in half a second and relies on Update to flip the items on the
    /// way. While the flag is set, further clicks come back here and titles appear without a flash.
    /// </summary>
    public void SkipToEnd()
    {
        isSkippingToEnd = true;
        allSpawnedCards.ForEach(static item => item.SkipSuspense());
        ScrollTo(scrolledFraction: 1, seconds: 0.5f);
        skipButton.SetActive(false);
    }

    public void ScrollPage(int direction)
    {
        // Moves by one item less than fit into the view, so that one stays visible for
        // orientation: 4.2 items give a step of 3. Narrow views still move by 1.
        var itemsPerPage = Math.Max(1, (int)(2 * ItemsFromCenterToEdge) - 1);
        // Needs a row with items, as the upper limit would otherwise be -1. The arrows that call
        // this are hidden for an empty row.
        var newIndex = Math.Clamp(allSpawnedCards.IndexOf(ItemNearestToCenter) + direction * itemsPerPage, 0,
            allSpawnedCards.Count - 1);
        ScrollTo(GetFractionThatCenters(allSpawnedCards[newIndex]), seconds: 0.4f);
    }

    public void ShowNumberOfNewCards()
    {
        var newCardCount = allSpawnedCards.Count(static item => item.IsNewCard);
        // The sign stays hidden, as CleanUp left it.
        if (newCardCount == 0)
            return;
        newCardsLabel.Set(LocIDs.RewardOpening_NewCards, [$"{newCardCount}"]);
        newCardsSign.SetActive(true);
        newCardsSign.LocalScale = new(0.3f);
        newCardsSign.ScaleTo(1, 0.4f).WithEase(Ease.OutBack);
    }

    public void StartDragging()
    {
        // A running scroll would pull the row away from the pointer.
        scrollRect.Object.KillTweens();
        dragging = true;
    }

    public void EndDragging()
    {
        dragging = false;
        // An earlier routine may still be waiting for the row to slow down, and two would both
        // scroll.
        snapRoutine?.Stop();
        snapRoutine = StartRoutine(Snap());
    }

    public void Dragging() { }

    /// <summary>
    /// Runs the row frame by frame. The loop comes before the three closing calls so that they see
    /// the items as this frame's flips left them.
    /// </summary>
    protected override void Update()
    {
        if (!canUpdateScales)
            return;
        for (var i = 0; i < allSpawnedCards.Count; i++)
        {
            var item = allSpawnedCards[i];
            var offset = GetOffsetFromCenter(item);
            if (item.IsFrontVisible)
                gemRow.FillSocket(i, item.Rarity, isCoin: item is UI_RewardOpening_RewardItem_Zozove);
            // An item in the middle has scale 1.22, one half a distance away 1.01, and one at a
            // full distance or more 0.8.
            item.childTransform.LocalScale =
                Vector3.Lerp(maxCardSize, minCardSize, Math.Clamp(MathF.Abs(offset), 0, 1));
            // One distance to the right tilts by -4 degrees, and the limit of 2 stops the tilt at
            // 8.
            item.childTransform.LocalAngles = new(0, 0, -Math.Clamp(offset, -2, 2) * TiltDegreesPerItem);
            // Once true it stays true, even when the item later moves far to the left.
            item.allowedToFlip |= offset > -FlipDistanceFromCenter;
            // There is no limit on the left, so an item that a fast scroll carries past the middle
            // between two frames is still flipped. One whose front is not ready is tried again in
            // the next frame.
            if (offset > FlipDistanceFromCenter || item.flipped || !item.IsFrontReadyToShow)
                continue;
            item.FlipCard();
        }
        UpdateSuspenseEffects();
        UpdateTitle();
        UpdateArrows();
    }

    /// <summary>
    /// Arrows appear after the last front is visible, and just on a side where the outermost item's
    /// centre lies beyond the edge.
    /// </summary>
    void UpdateArrows()
    {
        var canUseArrows = allSpawnedCards.Count > 0 && AreAllFrontsVisible;
        arrows[0].Object.SetActive(canUseArrows && GetOffsetFromCenter(allSpawnedCards[0]) < -ItemsFromCenterToEdge);
        arrows[1].Object.SetActive(canUseArrows && GetOffsetFromCenter(allSpawnedCards[^1]) > ItemsFromCenterToEdge);
    }

    void UpdateSuspenseEffects()
    {
        var tremblingItem = allSpawnedCards.Find(static item => item.IsTrembling && item.Rarity >= CardRarityEnum.Epic);
        var (targetAlpha, fadeSpeed) = tremblingItem is null ? (0f, 9) : (0.72f, 5);
        // Each frame covers a share of the remaining way, about 0.08 at 60 frames per second and a
        // speed of 5. The minimum of 1 prevents overshooting after a long frame. Darkening is
        // slower than brightening.
        darkOverlay.Color = darkOverlay.Color.WithAlpha(darkOverlay.Color.A
            + (targetAlpha - darkOverlay.Color.A) * MathF.Min(1, Time.Delta * fadeSpeed));
        Object.Get<QuietMusic>()!.Enabled = tremblingItem is not null;
    }

    void UpdateTitle()
    {
        // Items are one distance apart, so at most one can be closer than half a distance.
        var middleItem = allSpawnedCards.Find(item => MathF.Abs(GetOffsetFromCenter(item)) < 0.5f);
        if (middleItem is { IsFrontVisible: false })
        {
            itemWithVisibleTitle = null;
            title.Object.SetActive(false);
        }
        // Between two items the old title stays; it is hidden when an item with a hidden front
        // reaches the middle.
        if (middleItem is not { IsFrontVisible: true } || middleItem == itemWithVisibleTitle)
            return;
        itemWithVisibleTitle = middleItem;
        // When the player skips to the end, many items pass quickly, and each would flash.
        if (middleItem.Rarity >= CardRarityEnum.Epic && !isSkippingToEnd)
        {
            flashOverlay.Color = Color.White.WithAlpha(0.75f);
            flashOverlay.FadeTo(0, 0.5f);
        }
        var skiaColor = middleItem.TitleColor;
        Color titleColor = new Color32(skiaColor.Red, skiaColor.Green, skiaColor.Blue);
        title.Object.SetActive(true);
        title.Set(middleItem.Title, text => new ArchedWord(text)
        {
            TopColor = Color.White, BottomColor = Color.Lerp(titleColor, Color.White, 0.35f),
            RimColor = Color.Lerp(titleColor, Color.Black, 0.25f),
            ExtrusionColor = Color.Lerp(titleColor, Color.Black, 0.6f),
        });
        title.Object.LocalScale = new(0.3f);
        title.Object.ScaleTo(1, 0.4f).WithEase(Ease.OutBack);
    }
}
