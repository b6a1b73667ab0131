/*
 * Shows the celebration for one or more new levels, then reveals the rewards one after another.
 * AddTo builds the whole screen once and leaves it inactive. Show fills in the level, icons and
 * creature, lets MergeRewards put single rewards and chests in order, and starts ShowRewards. That
 * routine empties rewardQueue, waiting for a card reveal, a creation panel or a chest opening
 * before the next item, and finally invokes completeCallback. The celebration object is shared
 * state: closing a chest screen hides it, and the next Show turns it on again.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>Celebrates new levels of the player and reveals their rewards.</summary>
public sealed class UI_LevelUp : Component
{
    /// <summary>
    /// HighestLevel caps the numbers shown, not the rewards. The other two size the icon pool: up
    /// to three levels with a level badge, a Zozove icon and one other reward each make 9 icons.
    /// </summary>
    const int HighestLevel = 50, MaxShownLevelCount = 3, IconsPerLevel = 3;
    const float CardDisplayTime = 3, RiseHeight = 1100;

    /// <summary>
    /// Durations in seconds. timeBetweenUnlocks is used both between queue items and for the pauses
    /// inside a card reveal.
    /// </summary>
    public float timeUntilUnlockSequenceStarts = 3, timeBetweenUnlocks = 1.5f, disciplineAnimationTime = 1.5f;

    /// <summary>
    /// A fixed pool filled by AddTo. ShowIcons reuses it and does not create icons.
    /// </summary>
    readonly List<UI_RewardIcon> rewardIcons = [];
    readonly Queue<RewardQueueItem> rewardQueue = [];
    ArtworkImage levelText = null!;
    ShowHideTweenAnimator singleCardMoment = null!;
    UI_RewardOpening_RewardItem_Card singleCardMomentCard = null!;
    SceneObject celebration = null!, disciplineMoment = null!;
    ArtworkImage disciplineImage = null!;
    UILocLabelTextMesh disciplineLocText = null!;
    KorvuPicture creature = null!;
    Action? completeCallback;

    /// <summary>Carries the player's Korvu in a basket.</summary>
    SceneObject flyingLantern = null!;

    /// <summary>Either a single reward, or the contents of a chest with the chest's rarity as the value.</summary>
    internal readonly record struct RewardQueueItem(
        RewardData? singleReward, List<RewardData>? largeReward, int value);

    /// <summary>
    /// Takes the level table from the current user's title data; the overload below does the work
    /// with a table passed in.
    /// </summary>
    public void Show(int previousLevel, int newLevel, RewardUnlockData rewardUnlockData, Action _completeCallback) =>
        Show(previousLevel, newLevel, rewardUnlockData,
            ServerService.User.UserContentTitleData.playfabXPSystemData.xpSystemLevelInfo, _completeCallback);

    internal void Show(int previousLevel, int newLevel, RewardUnlockData rewards,
        List<XPSystemData.XPSystemDataItem> levelTable, Action _completeCallback)
    {
        completeCallback = _completeCallback;
        // An earlier chest opening may have hidden the celebration, so it is turned on again here.
        celebration.SetActive(true);
        EventManager.Fire(this, new Au_LevelUp());
        levelText.Artwork = new ArchedWord($"{Math.Min(newLevel, HighestLevel)}") { ArchHeight = 0, LetterTilt = 3 };
        levelText.Object.LocalScale = Vector3.Zero;
        levelText.Object.ScaleTo(1, 0.5f).WithEase(Ease.OutBack).WithDelay(0.5f);
        // Going from level 4 to 6 gives levels 5 and 6. Math.Max prevents a negative count, which
        // Range rejects with an exception, and OfType drops levels that have no row in the table.
        var newLevels = Enumerable.Range(previousLevel + 1, Math.Max(0, newLevel - previousLevel))
            .Select(level => levelTable.Find(row => row.level == level))
            .OfType<XPSystemData.XPSystemDataItem>().ToList();
        // Limits just the icons to the first three levels. MergeRewards below gets the full list,
        // so the rewards of further levels are still revealed.
        ShowIcons([.. newLevels.Take(MaxShownLevelCount)], showsLevelNumbers: newLevel - previousLevel > 1);
        creature.Show(KorvuService.instance.CurrentKorvuAppearance, Pose.Cheering);
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        // Removes items that an earlier, unfinished run may have left behind.
        rewardQueue.Clear();
        foreach (var item in MergeRewards(rewards, newLevels))
        {
            rewardQueue.Enqueue(item);
            // Loading starts now, without being awaited, to use the time before the reveals begin.
            if (item.largeReward is not null)
                ChestModel.PreloadAsync((ChestRarityEnum)item.value).Forget();
        }
        StartRoutine(ShowRewards(timeUntilUnlockSequenceStarts));
    }

    /// <summary>
    /// Puts chests back between the single rewards, which arrive in separate lists. Zozove, card,
    /// Zozove, Zozove with one chest becomes Zozove, card, Zozove, chest, Zozove: the first Zozove
    /// is followed by a card, so its level has no chest, while the second stands alone and takes
    /// it.
    /// </summary>
    internal static IEnumerable<RewardQueueItem> MergeRewards(RewardUnlockData grantedRewards,
        List<XPSystemData.XPSystemDataItem> levels)
    {
        var chests = new Queue<List<RewardData>>(grantedRewards.chestUnlockRewards);
        // Chests and rarities are matched purely by order, the first chest with the first level
        // row of type Chest. If the rows run out, the rarity is 0.
        var rarities = new Queue<int>(levels.Where(row => row.rewardType == (int)XPRewardType.Chest)
            .Select(row => row.rewardValue));
        var singleRewards = grantedRewards.unlockRewards;
        for (var i = 0; i < singleRewards.Count; i++)
        {
            yield return new(singleRewards[i], largeReward: null, value: 0);
            // Each level gives Zozove first, and then one other reward or a chest.
            var isLastOfLevel =
                i == singleRewards.Count - 1 || singleRewards[i + 1].rewardType == (int)RewardTypes.Zozove;
            // TryDequeue must stay last in the condition, so that a chest leaves the queue only
            // when its place has been found.
            if (singleRewards[i].rewardType == (int)RewardTypes.Zozove && isLastOfLevel
                && chests.TryDequeue(out var contents))
                yield return new(singleReward: null, contents, rarities.TryDequeue(out var rarity) ? rarity : 0);
        }
    }

    void ShowIcons(List<XPSystemData.XPSystemDataItem> levels, bool showsLevelNumbers)
    {
        // Copying the pool into a queue hands out icons in order and leaves rewardIcons intact for
        // the next Show.
        var freeIcons = new Queue<UI_RewardIcon>(rewardIcons);
        rewardIcons.ForEach(static icon => icon.Object.SetActive(false));
        // The distance is from the level's centre to each reward icon. One level uses 610 to leave
        // room for the lantern in between; with more levels the icons form tight pairs beside or
        // around it.
        var (rewardDistance, rewardScale, levelIconScale) =
            levels.Count switch { <= 1 => (610, 1f, 0.6f), 2 => (150, 0.7f, 0.62f), _ => (148, 0.66f, 0.42f) };
        flyingLantern.LocalScale = new(levels.Count > 2 ? 0.35f : 1);
        for (var i = 0; i < levels.Count; i++)
        {
            EventManager.Fire(this, new Au_EORRewards());
            var level = levels[i];
            // Two levels stand left and right of the lantern. Three stand at x = -640, 0 and 640,
            // with the middle one lower because the lantern is above it.
            var center = levels.Count switch
            {
                <= 1 => new Vector2(0, 60),
                2 => new(i == 0 ? -644 : 644, -50),
                _ => new((i - 1) * 640, i == 1 ? -270 : -90)
            };
            // The first term lines up the tops of the two icon sizes, as 360 is half the icon
            // height, and the second lifts the badge above them. For two levels this is 28.8 +
            // 171.1, about 200 units.
            if (showsLevelNumbers)
                PlaceIcon(center + new Vector2(0, 360 * (rewardScale - levelIconScale) + 276 * levelIconScale),
                    levelIconScale)?.SetUpIcon(XPRewardType.Zozove, level.zozoveReward,
                        Math.Min(level.level, HighestLevel), spacer: true);
            if (level.zozoveReward > 0)
                PlaceIcon(center - new Vector2(rewardDistance, 0), rewardScale)?.SetUpIcon(XPRewardType.Zozove,
                    level.zozoveReward, levelUnlocked: 0, spacer: false);
            // The pattern both rejects the two types and names the remaining one. Zozove is left
            // out because it has its own icon on the left.
            if ((XPRewardType)level.rewardType is not (XPRewardType.None or XPRewardType.Zozove) and var type)
                PlaceIcon(center + new Vector2(rewardDistance, 0), rewardScale)?.SetUpIcon(type,
                    GetIconValue(type, level.rewardValue), levelUnlocked: 0, spacer: false);
        }

        // Returns null when the pool is used up; callers then skip the setup through the
        // null-conditional call.
        UI_RewardIcon? PlaceIcon(Vector2 position, float scale)
        {
            if (!freeIcons.TryDequeue(out var icon))
                return null;
            icon.Object.SetActive(true);
            // A reused icon may still be moving from an earlier Show, and that tween would compete
            // with the new position.
            icon.Object.KillTweens();
            icon.Object.LocalScale = new(scale);
            icon.Area.Place(new(0.5f), position + new Vector2(0, -RiseHeight), new(380, 720), pivot: new(0.5f));
            // The delay follows from the icons already taken: 0.7 seconds for the first, 0.95 for
            // the second and 1.2 for the third, so they rise one by one.
            icon.Area.MoveAnchoredPositionTo(position, 1.1f).WithEase(Ease.OutBack)
                .WithDelay(0.7f + (rewardIcons.Count - freeIcons.Count - 1) * 0.25f);
            return icon;
        }
    }

    /// <summary>
    /// For single cards rewardValue is a card ID, and the icon needs the card's rarity instead; an
    /// unknown card counts as Common. Other types pass their value through.
    /// </summary>
    static int GetIconValue(XPRewardType type, int rewardValue) =>
        type is XPRewardType.SingleCard or XPRewardType.SingleCardFoil
        ? (int)(CardService.instance.GetUICardData(new CardID(rewardValue,
            type == XPRewardType.SingleCardFoil))?.Rarity?.rarityType ?? CardRarityEnum.Common)
        : rewardValue;

    /// <summary>
    /// Works through the queue one item at a time and reports completion after the last, or right
    /// after the delay if there are no items.
    /// </summary>
    IEnumerator ShowRewards(float delay)
    {
        yield return Wait.Seconds(delay);
        while (rewardQueue.TryDequeue(out var item))
        {
            // A single reward goes to ShowSingleReward. A chest is opened only if it has at least
            // two rewards, the second is a card and a reward screen exists; otherwise the loop
            // goes on without a reveal.
            if (item.singleReward is { } single)
                yield return ShowSingleReward(single);
            else if (item.largeReward is [_, { rewardType: (int)RewardTypes.Card }, ..] contents
                && RewardScreen is { } screen)
                yield return OpenChest(screen, contents, item.value);
            // After a chest has hidden the celebration, the next item follows without this pause.
            if (celebration.IsActiveSelf)
                yield return Wait.Seconds(timeBetweenUnlocks);
        }
        completeCallback?.Invoke();
    }

    /// <summary>
    /// Picks the reveal for a reward. Other types, such as Zozove, and rewards without their item
    /// data give null, so they have no moment of their own beyond the icon.
    /// </summary>
    IEnumerator? ShowSingleReward(RewardData reward) => (RewardTypes)reward.rewardType switch
    {
        RewardTypes.Card when reward.cardItem is not null => ShowCard(reward),
        RewardTypes.Korvu when reward.korvuItem is { } korvu => UnlockKorvu(reward, korvu),
        _ => null,
    };

    /// <summary>
    /// Processes the reward before the reveal, so it does not depend on the animation finishing.
    /// With the default times the whole moment takes 6 seconds: 1.5 face down, 3 after the flip and
    /// 1.5 after hiding.
    /// </summary>
    IEnumerator ShowCard(RewardData reward)
    {
        RewardService.instance.ProcessReward(reward);
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        singleCardMoment.Show();
        singleCardMomentCard.SetRewardData(reward, static () => { });
        yield return Wait.Seconds(timeBetweenUnlocks);
        (singleCardMomentCard.flipped, singleCardMomentCard.allowedToFlip) = (false, true);
        // The flags set just before put a reused card back to its unflipped state, from which it
        // can turn again.
        singleCardMomentCard.FlipCard();
        yield return Wait.Seconds(CardDisplayTime);
        singleCardMoment.Hide();
        yield return Wait.Seconds(timeBetweenUnlocks);
    }

    /// <summary>
    /// Shows the discipline first and then hands over to the creation panel. The routine resumes
    /// when the panel calls back and sets isFinished; until then the queue stands still.
    /// </summary>
    IEnumerator UnlockKorvu(RewardData reward, RewardData.RewardData_Korvu korvu)
    {
        RewardService.instance.ProcessReward(reward);
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        disciplineMoment.SetActive(true);
        disciplineMoment.Bounce();
        // The same medal supplies the picture and the text colour, which is its background colour
        // moved 65 percent towards white.
        var medal = UI_RewardIcon.CreateDisciplineMedal(korvu.startingDisciplineIndex);
        (disciplineImage.Artwork, disciplineLocText.TextColour) =
            (medal, Color.Lerp(medal.BackgroundColor, Color.White, 0.65f));
        disciplineLocText.SetTextDirectly(() => KorvuStringGenerator.GetCardSetName(korvu.startingDisciplineIndex));
        yield return Wait.Seconds(disciplineAnimationTime);
        var isFinished = false;
        Panels.GetPanel<PNL_KavomariCreation>()
            .Setup(() => isFinished = true, korvu.newKorvuData.kavomariID, korvu.newKorvuData.diciplineID);
        Panels.Show(Hub_UIPanelIds.KavomariCreation);
        yield return Wait.Until(() => isFinished);
        disciplineMoment.SetActive(false);
    }

    static UIPanelService Panels => Quorvell.GameFramework.Service.Get<UIPanelService>();

    /// <summary>
    /// Finds the screen by its interface. The result is null if there is none or if it is not a
    /// UIPanel, and ShowRewards then passes over the chest.
    /// </summary>
    static UIPanel? RewardScreen => Panels.GetPanels<IRewardOpening>().FirstOrDefault() as UIPanel;

    IEnumerator OpenChest(UIPanel screen, List<RewardData> contents, int rarity)
    {
        yield return null;
        QuestsService.instance.ReportProgress(QuestTrackedStat.ChestsOpened);
        var opening = (IRewardOpening)screen;
        opening.SetRewards(contents);
        screen.ShowPopup();
        // Subscribed only for this opening and removed at the end, so that later openings do not
        // add a second handler and other uses of the screen leave the celebration alone.
        screen.OnPanelHidden += HideCelebration;
        opening.StartOpeningSequence_Chest(RewardOpeningTypes.ChestOpening, new TrackedChest { chestRarity = rarity });
        yield return null;
        // The opening counts as finished once the screen object is inactive.
        yield return Wait.Until(() => !screen.Object.IsActiveSelf);
        screen.OnPanelHidden -= HideCelebration;
    }

    void HideCelebration() => celebration.SetActive(false);

    internal static UI_LevelUp AddTo(SceneObject root)
    {
        var screen = root.AddArea("Level Up");
        screen.Fill(left: -60, right: -60);
        return screen.Object.Add<UI_LevelUp>(levelUp =>
        {
            var sky = screen.Object.AddPainting(new LevelUpBackground());
            sky.Area.Fill();
            // The sky is the parent of the icons, lantern, title and confetti, so switching this
            // one object hides them all.
            var scene = levelUp.celebration = sky.Object;
            var vignette = scene.AddPainting(new Vignette(CenterY: 0.5f, MaxOpacity: 0.36f), "Vignette");
            vignette.Area.Fill();
            vignette.IsRaycastTarget = false;
            scene.AddConfetti();
            for (var i = 0; i < MaxShownLevelCount * IconsPerLevel; i++)
                levelUp.rewardIcons.Add(UI_RewardIcon.AddTo(scene));
            var flyingLantern = scene.AddPainting(new SkyLantern(Palette.Orange), "Lantern");
            flyingLantern.Area.Place(new(0.5f, 1), new(0, -126), new(622, 540));
            levelUp.flyingLantern = flyingLantern.Object;
            levelUp.levelText = flyingLantern.Object.AddPainting(new ArchedWord("1"), "Level");
            levelUp.levelText.Area.Fill(left: 20, bottom: 110, right: 20, top: 60);
            // The basket is painted behind the Korvu and again in front, so that the Korvu seems to stand inside.
            AddBasket(hasRopes: true);
            levelUp.creature = flyingLantern.Object.AddKorvu();
            levelUp.creature.Area.Place(new(0.5f, 0), new(0, -290), new(800, 470), pivot: new(0.5f, 0));
            AddBasket(hasRopes: false);
            // CreateArtwork has to be set before Set provides the text, since it determines how
            // the title is drawn.
            var title = scene.AddPainting(new ArchedWord(""), "Title");
            title.Area.Place(new(0.5f, 1), new(0, -6), new(900, 170));
            title.Object.Add<ArchedLabel>(static label => label.CreateArtwork = static text =>
                new ArchedWord(text) { ArchHeight = 18 })
                .Set(LocIDs.LevelUp_LevelUp);
            scene.AddLargeConfetti();
            var cardOverlay = AddOverlay("Card");
            cardOverlay.Add<CanvasGroup>();
            levelUp.singleCardMoment = cardOverlay.Add<ShowHideTweenAnimator>(
                static animator => (animator.OnShow, animator.OnHide) =
                    (new(CommonTweens.FadeIn), new(CommonTweens.FadeOut)));
            levelUp.singleCardMomentCard =
                UI_RewardOpening_RewardItem_Card.Template.Instantiate<UI_RewardOpening_RewardItem_Card>(cardOverlay);
            levelUp.singleCardMomentCard.Area.Place(
                new(0.5f), position: default, UI_RewardOpening_RewardItem.Size, pivot: new(0.5f));
            levelUp.singleCardMomentCard.Object.LocalScale = new(1.6f);
            // Used through SetActive, unlike the card overlay, which fades in and out through its
            // animator.
            levelUp.disciplineMoment = AddOverlay("Discipline");
            levelUp.disciplineImage =
                levelUp.disciplineMoment.AddPainting(new Medal("paw-print", Palette.Plum), "Emblem");
            levelUp.disciplineImage.Area.Place(new(0.5f), new(0, 100), new(420));
            levelUp.disciplineMoment.AddWoodBoard(Palette.Lacquer, hasRivets: true)
                .Area.Place(new(0.5f), new(0, -228), new(780, 250), pivot: new(0.5f));
            levelUp.disciplineLocText = levelUp.disciplineMoment.AddText("", TextStyle.LargeTitle);
            levelUp.disciplineLocText.Area.Place(new(0.5f), new(0, -200), new(1200, 150));
            levelUp.disciplineMoment.AddLabel(LocIDs.LevelUp_DisciplineUnlocked, TextStyle.Title)
                .Area.Place(new(0.5f), new(0, -300), new(1200, 80));
            // The screen starts hidden, and Show does not activate it, so that is up to the
            // caller.
            screen.Object.SetActive(false);

            void AddBasket(bool hasRopes) =>
                flyingLantern.Object.AddPainting(new Basket(hasRopes), "Basket")
                    .Area.Place(new(0.5f, 0), new(0, -186), new(440, 160), pivot: new(0.5f, 1));

            SceneObject AddOverlay(string name)
            {
                // Overlays belong to the screen and not to the celebration, so a card or
                // discipline can still appear after a chest has hidden it. The veil reaches 600
                // units past each side to cover the surroundings.
                var overlay = screen.Object.AddArea(name);
                overlay.Fill();
                overlay.Object.AddImage(WidgetSprites.Scrim, "Veil").Area.Fill(-600, -600, -600, -600);
                overlay.Object.SetActive(false);
                return overlay.Object;
            }
        });
    }
}
