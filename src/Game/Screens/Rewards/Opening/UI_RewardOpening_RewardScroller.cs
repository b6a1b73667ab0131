using Korvu.Engine.Canvases;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Collection;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using Ozl.Utilities;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>The strip on which rewards lie face down. Each turns over when it comes to the middle.</summary>
public sealed class UI_RewardOpening_RewardScroller : Component
{
    const float FlipZone = 0.25f, SnapSpeed = 50, Spacing = 80, Lean = 4;

    public Template rewardItem_Card = UI_RewardOpening_RewardItem_Card.Template, rewardItem_Zozove = UI_RewardOpening_RewardItem_Zozove.Template;
    public RectTransform rect = null!, contentHolder = null!;
    public SceneObject centerScreen = null!, chestCenter = null!, skipButton = null!;
    public StackLayout layoutGroup = null!;
    public KorvuScrollRect scrollRect = null!;
    public bool canUpdateScales, dragging;
    public List<UI_RewardOpening_RewardItem> allSpawnedCards = [];
    public Vector3 minCardSize = new(0.8f), maxCardSize = new(1.22f);

    GemRow gems = null!;
    UILocLabelTextMesh title = null!;
    UI_RewardOpening_RewardItem? announced;
    Image dusk = null!, flash = null!;
    SceneObject newsSign = null!;
    UILocLabelTextMesh newsText = null!;
    Painting chest = null!;
    bool isSkipping, isHasty;

    /// <summary>The open chest that the rewards leap out of.</summary>
    internal Artwork? Chest { set => chest.Artwork = value; }
    Routine? snapping;

    /// <summary>What counts as 1 for the distance of an item from the middle: the way to its neighbour.</summary>
    static float Unit => UI_RewardOpening_RewardItem.Size.X + Spacing;

    internal static UI_RewardOpening_RewardScroller AddTo(SceneObject parent, GemRow gems)
    {
        var strip = parent.AddArea("Rewards");
        strip.Between(Vector2.Zero, Vector2.One, 0, 220, 0, 0);
        return strip.Object.Add<UI_RewardOpening_RewardScroller>(scroller =>
        {
            (scroller.rect, scroller.gems) = (strip, gems);
            strip.Object.Add<Image>(static touch => touch.Color = Color.Clear);
            strip.Object.Add<Button>().OnClick += scroller.ShowNextCard;
            strip.Object.Add<Hush>(static hush => hush.Enabled = false);
            scroller.dusk = Veil(Color.Parse("#12063A"));
            scroller.chest = strip.Object.AddPainting(new Drawn(static (_, _) => { }), "Chest");
            scroller.chest.RaycastTarget = false;
            scroller.chest.Area.At(new(0.5f, 0), new(0, -40), new(420, 380), new(0.5f, 0));
            scroller.chest.Object.SetActive(false);
            scroller.contentHolder = strip.Object.AddArea("Content");
            scroller.layoutGroup = scroller.contentHolder.Object.Add<StackLayout>(static row =>
                (row.IsRow, row.Spacing, row.Alignment) = (true, new(Spacing), new(0, 0.5f)));
            scroller.centerScreen = Point("Centre", 0);
            scroller.chestCenter = Point("Chest", -180);
            scroller.scrollRect = strip.Object.Add<KorvuScrollRect>(view =>
            {
                (view.Content, view.Horizontal, view.Vertical) = (scroller.contentHolder, true, false);
                (view.OnBeginDragEvent, view.OnEndDragEvent) = (scroller.StartDragging, scroller.EndDragging);
            });
            scroller.flash = Veil(Color.White);
            scroller.title = strip.Object.AddLabel(0, TypeStyle.Headline with { Size = 132 }, TextAlignment.Center);
            scroller.title.Area.At(new(0.5f, 1), new(0, -8), new(1300, 170));

            var sign = parent.AddBoard(Dyes.Red, hasRivets: true);
            sign.Area.At(Vector2.Zero, new(60, 44), new(430, 92));
            (scroller.newsSign, scroller.newsText) = (sign.Object, sign.Object.AddLabel(0, TypeStyle.Button));
            scroller.newsText.Area.Fill(34, 4, 34, 4);
            sign.Object.SetActive(false);

            Image Veil(Color color)
            {
                var veil = strip.Object.AddArea("Veil");
                veil.Fill(-80, -260, -80);
                return veil.Object.Add<Image>(image => (image.Color, image.RaycastTarget) = (color.WithAlpha(0), false));
            }

            SceneObject Point(string name, float y)
            {
                var point = strip.Object.AddArea(name);
                point.At(new(0.5f), new(0, y), default, new(0.5f));
                return point.Object;
            }
        });
    }

    public void SetupRewards(List<RewardData> allRewardsToShow, RewardOpeningTypes type, Action OnAllRewardsFlipped)
    {
        CleanUp();
        skipButton.SetActive(false);
        gems.Count = allRewardsToShow.Count;
        var width = 0f;
        foreach (var reward in allRewardsToShow)
        {
            BuildRewardCard(reward, OnAllRewardsFlipped);
            width += Unit;
        }
        // The margins bring the first and the last item to the middle.
        var margin = (rect.Size.X - UI_RewardOpening_RewardItem.Size.X) / 2;
        layoutGroup.Padding = new(margin, 0, margin, 0);
        contentHolder.At(new(0, 0.5f), new(0, -44), new(width + rect.Size.X - Unit, rect.Size.Y), new(0, 0.5f));
        scrollRect.NormalizedPosition = Vector2.Zero;
        scrollRect.OnDragEvent -= Dragging;
        scrollRect.OnDragEvent += Dragging;
        if (type == RewardOpeningTypes.ChestOpening)
        {
            StartRoutine(LeaveChest());
            return;
        }
        skipButton.SetActive(true);
        StartRoutine(Begin());

        IEnumerator Begin()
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
        announced = null;
        isSkipping = isHasty = false;
        chest.Object.SetActive(false);
        newsSign.SetActive(false);
        title.SetTextDirectly("");
    }

    public void ShowNextCard()
    {
        dragging = false;
        isHasty = true;
        if (allSpawnedCards.Find(static item => item.IsTrembling) is { } trembling)
        {
            trembling.Hurry();
            return;
        }
        scrollRect.Object.KillTweens();
        if (allSpawnedCards.Find(static item => !item.flipped) is { } next)
            ScrollTo(PlaceOf(next), 0.2f);
    }

    public void SkipToEnd()
    {
        isSkipping = true;
        allSpawnedCards.ForEach(static item => item.Hurry());
        ScrollTo(1, 0.5f);
        skipButton.SetActive(false);
    }

    /// <summary>Says how many of the cards the player did not have before.</summary>
    public void CountNews()
    {
        var count = allSpawnedCards.Count(static item => item.IsNew);
        if (count == 0)
            return;
        newsText.Set(LocIDs.RewardOpening_NewCards, [$"{count}"]);
        newsSign.SetActive(true);
        newsSign.LocalScale = new(0.3f);
        newsSign.ScaleTo(1, 0.4f).With(Ease.OutBack);
    }

    public void StartDragging()
    {
        scrollRect.Object.KillTweens();
        dragging = true;
    }

    public void EndDragging()
    {
        dragging = false;
        snapping?.Stop();
        snapping = StartRoutine(Snap());
    }

    public void Dragging() { }

    protected override void Update()
    {
        if (!canUpdateScales)
            return;
        for (var i = 0; i < allSpawnedCards.Count; i++)
        {
            var item = allSpawnedCards[i];
            var offset = Offset(item);
            if (item.IsOpen)
                gems.Light(i, item.Rarity);
            item.childTransform.LocalScale = Vector3.Lerp(maxCardSize, minCardSize, Math.Clamp(MathF.Abs(offset), 0, 1));
            item.childTransform.LocalAngles = new(0, 0, -Math.Clamp(offset, -2, 2) * Lean);
            item.allowedToFlip |= offset > -FlipZone;
            if (offset > FlipZone || item.flipped)
                continue;
            item.FlipCard();
        }
        HoldBreath();
        Announce();
    }

    /// <summary>The night gets darker around a card that trembles, and the music is gone until it has turned.</summary>
    void HoldBreath()
    {
        var trembling = allSpawnedCards.Find(static item => item.IsTrembling && item.Rarity >= CardRarityEnum.Epic);
        dusk.Color = dusk.Color.WithAlpha(dusk.Color.A + ((trembling is null ? 0 : 0.72f) - dusk.Color.A) * MathF.Min(1, Time.Delta * (trembling is null ? 9 : 5)));
        Object.Get<Hush>()!.Enabled = trembling is not null;
    }

    /// <summary>Calls out how rare the open card in the middle is.</summary>
    void Announce()
    {
        var middle = allSpawnedCards.Find(item => MathF.Abs(Offset(item)) < 0.5f);
        if (middle is { IsOpen: false })
        {
            announced = null;
            title.SetTextDirectly("");
        }
        if (middle is not { IsOpen: true } || middle == announced)
            return;
        announced = middle;
        if (middle.Rarity >= CardRarityEnum.Epic && !isSkipping)
        {
            flash.Color = Color.White.WithAlpha(0.75f);
            flash.FadeTo(0, 0.5f);
        }
        title.Set(middle.Title);
        var light = Emblems.Of(middle.Rarity);
        title.TextColour = Color.Lerp(new Color32(light.Red, light.Green, light.Blue), Color.White, 0.25f);
        title.Object.LocalScale = new(0.3f);
        title.Object.ScaleTo(1, 0.4f).With(Ease.OutBack);
    }

    /// <summary>Lets the rewards fly out of where the chest stood.</summary>
    IEnumerator LeaveChest()
    {
        canUpdateScales = false;
        foreach (var item in allSpawnedCards)
            item.childTransform.LocalScale = Vector3.Zero;
        // Their places are known when the strip has been laid out.
        yield return null;
        foreach (var item in allSpawnedCards)
        {
            item.childTransform.Position = chestCenter.Position;
            item.childTransform.LocalPosition += new Vector3(Scatter(), Scatter(), 0);
        }
        chest.Object.SetActive(true);
        chest.Color = Color.White;
        yield return Pause(1);
        for (var i = 0; i < allSpawnedCards.Count; i++)
        {
            var card = allSpawnedCards[i].childTransform;
            card.MoveLocalTo(Vector3.Zero, 1.5f).With(Ease.InOutCubic);
            card.ScaleTo(i == 0 ? maxCardSize : minCardSize, 1.5f).With(Ease.OutCubic);
        }
        chest.Object.KillTweens();
        chest.FadeTo(0, 0.5f).After(0.9f);
        yield return Pause(2);
        foreach (var item in allSpawnedCards)
        {
            item.childTransform.KillTweens();
            item.childTransform.LocalPosition = Vector3.Zero;
        }
        skipButton.SetActive(true);
        canUpdateScales = true;

        // A click takes the rest of it.
        IEnumerator Pause(float seconds)
        {
            for (var time = 0f; time < seconds && !isHasty; time += Time.Delta)
                yield return null;
        }

        static float Scatter() => (Random.Shared.NextSingle() - 0.5f) * 0.4f * Unit;
    }

    /// <summary>Settles on the nearest item when the strip has slowed down.</summary>
    IEnumerator Snap()
    {
        while (!dragging && scrollRect.Velocity.Length() > SnapSpeed)
            yield return null;
        if (!dragging && allSpawnedCards.Count > 0)
            ScrollTo(PlaceOf(allSpawnedCards.Reverse<UI_RewardOpening_RewardItem>().MinBy(item => MathF.Abs(Offset(item)))!), 0.3f);
    }

    void ScrollTo(float place, float seconds) => Tween.Of(scrollRect.Object, seconds, () =>
    {
        var from = scrollRect.NormalizedPosition.X;
        return amount => scrollRect.NormalizedPosition = new(from + (place - from) * amount, 0);
    });

    /// <summary>From 0 for the first item to 1 for the last.</summary>
    float PlaceOf(UI_RewardOpening_RewardItem item)
    {
        var (first, last) = (allSpawnedCards[0].Object.LocalPosition.X, allSpawnedCards[^1].Object.LocalPosition.X);
        return first == last ? 0 : Math.Clamp((item.Object.LocalPosition.X - first) / (last - first), 0, 1);
    }

    float Offset(UI_RewardOpening_RewardItem item) =>
        (contentHolder.Object.LocalPosition.X + item.Object.LocalPosition.X - centerScreen.LocalPosition.X) / Unit;
}
