using Korvu.Engine.Tweens;
using Ozl.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A row of rewards that are face down. Each of them turns over when it reaches the middle.</summary>
public sealed partial class UI_RewardOpening_RewardScroller : Component
{
    /// <summary>How close to the middle a reward turns over, as a fraction of <see cref="ItemDistance"/>.</summary>
    const float FlipDistance = 0.25f;

    const float SnapSpeed = 50, Spacing = 80, TiltPerItem = 4;

    public Template rewardItem_Card = UI_RewardOpening_RewardItem_Card.Template,
        rewardItem_Zozove = UI_RewardOpening_RewardItem_Zozove.Template;
    public RectTransform rect = null!, contentHolder = null!;
    public SceneObject centerScreen = null!, chestCenter = null!, skipButton = null!;
    public StackLayout layoutGroup = null!;
    public KorvuScrollRect scrollRect = null!;
    public bool canUpdateScales, dragging;
    public List<UI_RewardOpening_RewardItem> allSpawnedCards = [];
    public Vector3 minCardSize = new(0.8f), maxCardSize = new(1.22f);

    GemRow gemRow = null!;
    DecoratedWord title = null!;
    UI_RewardOpening_RewardItem? titledItem;
    Image darkOverlay = null!, flash = null!;
    SceneObject newCardsSign = null!;
    UILocLabelTextMesh newCardsText = null!;
    Painting chestPainting = null!;
    Button[] arrows = [];
    bool skipsToEnd, skipsPauses;
    Routine? snapRoutine;

    /// <summary>The open chest from which the rewards come.</summary>
    internal Artwork? Chest { set => chestPainting.Artwork = value; }

    /// <summary>The distance between two neighbouring items.</summary>
    static float ItemDistance => UI_RewardOpening_RewardItem.Size.X + Spacing;

    /// <summary>How many items fit between the middle and the edge of the screen.</summary>
    float ItemsToEdge => rect.Size.X / 2 / ItemDistance;

    bool AreAllRevealed => allSpawnedCards.TrueForAll(static item => item.IsRevealed);

    public void SetupRewards(List<RewardData> allRewardsToShow, RewardOpeningTypes type, Action OnAllRewardsFlipped)
    {
        CleanUp();
        skipButton.SetActive(false);
        gemRow.SocketCount = allRewardsToShow.Count;
        var width = 0f;
        foreach (var reward in allRewardsToShow)
        {
            BuildRewardCard(reward, OnAllRewardsFlipped);
            width += ItemDistance;
        }
        // The margins allow the first and the last item to reach the middle.
        var margin = (rect.Size.X - UI_RewardOpening_RewardItem.Size.X) / 2;
        layoutGroup.Padding = new(margin, 0, margin, 0);
        contentHolder.Place(new(0, 0.5f), new(0, -44),
            new(width + rect.Size.X - ItemDistance, rect.Size.Y), new(0, 0.5f));
        scrollRect.NormalizedPosition = Vector2.Zero;
        scrollRect.OnDragEvent -= Dragging;
        scrollRect.OnDragEvent += Dragging;
        if (type == RewardOpeningTypes.ChestOpening)
        {
            StartRoutine(FlyOutOfChest());
            return;
        }
        skipButton.SetActive(true);
        StartRoutine(EnableScaling());

        IEnumerator EnableScaling()
        {
            yield return Wait.EndOfFrame;
            canUpdateScales = true;
        }
    }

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

    public void CleanUp()
    {
        canUpdateScales = false;
        foreach (var item in allSpawnedCards)
            item.Object.Destroy();
        allSpawnedCards = [];
        titledItem = null;
        skipsToEnd = skipsPauses = false;
        chestPainting.Object.SetActive(false);
        newCardsSign.SetActive(false);
        Array.ForEach(arrows, static arrow => arrow.Object.SetActive(false));
        title.Object.SetActive(false);
    }

    public void ShowNextCard()
    {
        dragging = false;
        skipsPauses = true;
        if (AreAllRevealed)
            return;
        // After the player has pressed the skip button, every click skips to the end.
        if (skipsToEnd)
        {
            SkipToEnd();
            return;
        }
        if (allSpawnedCards.Find(static item => item.IsTrembling) is { } tremblingItem)
        {
            tremblingItem.SkipSuspense();
            return;
        }
        if (allSpawnedCards.Find(static item => !item.flipped) is { } next)
            ScrollTo(GetScrollPosition(next), 0.2f);
    }

    public void SkipToEnd()
    {
        skipsToEnd = true;
        allSpawnedCards.ForEach(static item => item.SkipSuspense());
        ScrollTo(1, 0.5f);
        skipButton.SetActive(false);
    }

    /// <summary>Scrolls by about one screen.</summary>
    public void ScrollPage(int direction)
    {
        var visibleItemCount = Math.Max(1, (int)(2 * ItemsToEdge) - 1);
        ScrollTo(
            GetScrollPosition(allSpawnedCards[Math.Clamp(
                allSpawnedCards.IndexOf(ItemNearestToCenter) + direction * visibleItemCount, 0,
                allSpawnedCards.Count - 1)]), 0.4f);
    }

    /// <summary>Shows how many of the cards are new for the player.</summary>
    public void ShowNewCardCount()
    {
        var count = allSpawnedCards.Count(static item => item.IsNew);
        if (count == 0)
            return;
        newCardsText.Set(LocIDs.RewardOpening_NewCards, [$"{count}"]);
        newCardsSign.SetActive(true);
        newCardsSign.LocalScale = new(0.3f);
        newCardsSign.ScaleTo(1, 0.4f).WithEase(Ease.OutBack);
    }

    public void StartDragging()
    {
        scrollRect.Object.KillTweens();
        dragging = true;
    }

    public void EndDragging()
    {
        dragging = false;
        snapRoutine?.Stop();
        snapRoutine = StartRoutine(Snap());
    }

    public void Dragging() { }

    protected override void Update()
    {
        if (!canUpdateScales)
            return;
        for (var i = 0; i < allSpawnedCards.Count; i++)
        {
            var item = allSpawnedCards[i];
            var offset = GetOffsetFromCenter(item);
            if (item.IsRevealed)
                gemRow.ShowGem(i, item.Rarity, isMoney: item is UI_RewardOpening_RewardItem_Zozove);
            item.childTransform.LocalScale =
                Vector3.Lerp(maxCardSize, minCardSize, Math.Clamp(MathF.Abs(offset), 0, 1));
            item.childTransform.LocalAngles = new(0, 0, -Math.Clamp(offset, -2, 2) * TiltPerItem);
            item.allowedToFlip |= offset > -FlipDistance;
            if (offset > FlipDistance || item.flipped || !item.IsPainted)
                continue;
            item.FlipCard();
        }
        ShowSuspense();
        ShowTitle();
        ShowArrows();
    }

    /// <summary>When all rewards are revealed, arrows lead to the rewards outside the screen.</summary>
    void ShowArrows()
    {
        var isFinished = allSpawnedCards.Count > 0 && AreAllRevealed;
        arrows[0].Object.SetActive(isFinished && GetOffsetFromCenter(allSpawnedCards[0]) < -ItemsToEdge);
        arrows[1].Object.SetActive(isFinished && GetOffsetFromCenter(allSpawnedCards[^1]) > ItemsToEdge);
    }

    /// <summary>Darkens the screen and turns the music down while a valuable card trembles.</summary>
    void ShowSuspense()
    {
        var tremblingItem = allSpawnedCards.Find(static item => item.IsTrembling && item.Rarity >= CardRarityEnum.Epic);
        darkOverlay.Color = darkOverlay.Color.WithAlpha(darkOverlay.Color.A
            + ((tremblingItem is null ? 0 : 0.72f) - darkOverlay.Color.A)
                * MathF.Min(1, Time.Delta * (tremblingItem is null ? 9 : 5)));
        Object.Get<QuietMusic>()!.Enabled = tremblingItem is not null;
    }

    /// <summary>Shows the title of the reward in the middle when it is revealed.</summary>
    void ShowTitle()
    {
        var middleItem = allSpawnedCards.Find(item => MathF.Abs(GetOffsetFromCenter(item)) < 0.5f);
        if (middleItem is { IsRevealed: false })
        {
            titledItem = null;
            title.Object.SetActive(false);
        }
        if (middleItem is not { IsRevealed: true } || middleItem == titledItem)
            return;
        titledItem = middleItem;
        if (middleItem.Rarity >= CardRarityEnum.Epic && !skipsToEnd)
        {
            flash.Color = Color.White.WithAlpha(0.75f);
            flash.FadeTo(0, 0.5f);
        }
        var skiaColor = middleItem.TitleColor;
        Color titleColor = new Color32(skiaColor.Red, skiaColor.Green, skiaColor.Blue);
        title.Object.SetActive(true);
        title.Set(middleItem.Title, text => new ArchedWord(text)
        {
            TopColor = Color.White, BottomColor = Color.Lerp(titleColor, Color.White, 0.35f),
            RimColor = Color.Lerp(titleColor, Color.Black, 0.25f),
            SideColor = Color.Lerp(titleColor, Color.Black, 0.6f),
        });
        title.Object.LocalScale = new(0.3f);
        title.Object.ScaleTo(1, 0.4f).WithEase(Ease.OutBack);
    }
}
