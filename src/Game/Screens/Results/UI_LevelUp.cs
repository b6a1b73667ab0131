using Korvu.Audio;
using Korvu.Engine.Canvases;
using Korvu.Engine.Tweens;
using Korvu.Game.Backend;
using Korvu.Game.Collection;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Creation;
using Korvu.Game.UI;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>
/// Celebrates new levels: the creature rises over the clouds, and every reward has a lantern of its own. Then each of them is unpacked.
/// </summary>
public sealed class UI_LevelUp : Component
{
    const int LastLevel = 50, MostIcons = 6;
    const float FlipTime = 3, Depth = 1100;

    public float timeUntilUnlockSequenceStarts = 3, timeBetweenUnlocks = 1.5f, disciplineAnimationTime = 1.5f;

    readonly List<UI_RewardIcon> rewardIcons = [];
    readonly Queue<RewardQueueItem> rewardQueue = [];
    Painting levelText = null!;
    SceneObject singleCardMoment = null!, disciplineMoment = null!;
    CardRenderUI singleCardMomentCard = null!;
    Painting disciplineImage = null!;
    UILocLabelTextMesh disciplineLocText = null!;
    Puppet pilot = null!;
    Action? completeCallback;

    /// <summary>One reward, or what is in a chest.</summary>
    internal readonly record struct RewardQueueItem(RewardData? singleReward, List<RewardData>? largeReward, int value);

    public void Show(int previousLevel, int newLevel, RewardUnlockData rewardUnlockData, Action _completeCallback) =>
        Show(previousLevel, newLevel, rewardUnlockData, ServerService.User.UserContentTitleData.playfabXPSystemData.xpSystemLevelInfo, _completeCallback);

    internal void Show(int previousLevel, int newLevel, RewardUnlockData rewards, List<XPSystemData.XPSystemDataItem> table, Action _completeCallback)
    {
        completeCallback = _completeCallback;
        EventManager.Fire(this, new Au_LevelUp());
        levelText.Artwork = new Proclamation($"{Math.Min(newLevel, LastLevel)}") { Arch = 0, Tilt = 3 };
        levelText.Object.LocalScale = new(0.2f);
        levelText.Object.ScaleTo(1, 0.5f).With(Ease.OutBack).After(0.5f);
        ShowIcons(previousLevel, newLevel, table);
        var korvus = KorvuService.instance;
        pilot.Show(korvus.allKorvuAppearanceData.GetValueOrDefault(CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0) ?? korvus.FtueKorvuData, Pose.Cheering);
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        rewardQueue.Clear();
        foreach (var item in Unpack(rewards, [.. Levels(previousLevel, newLevel, table)]))
            rewardQueue.Enqueue(item);
        StartRoutine(Unlock(timeUntilUnlockSequenceStarts));
    }

    /// <summary>
    /// Puts what the server has granted in the order in which it is shown. A sum of money that no other reward follows stands for a chest,
    /// whose contents are in a list of their own.
    /// </summary>
    internal static IEnumerable<RewardQueueItem> Unpack(RewardUnlockData granted, List<XPSystemData.XPSystemDataItem> levels)
    {
        var chests = new Queue<List<RewardData>>(granted.chestUnlockRewards);
        var rarities = new Queue<int>(levels.Where(row => row.rewardType == (int)XPRewardType.Chest).Select(row => row.rewardValue));
        var all = granted.unlockRewards;
        for (var i = 0; i < all.Count; i++)
        {
            yield return new(all[i], null, 0);
            var isChest = all[i].rewardType == (int)RewardTypes.Zozove && (i == all.Count - 1 || all[i + 1].rewardType == (int)RewardTypes.Zozove);
            if (isChest && chests.TryDequeue(out var contents))
                yield return new(null, contents, rarities.TryDequeue(out var rarity) ? rarity : 0);
        }
    }

    static IEnumerable<XPSystemData.XPSystemDataItem> Levels(int previous, int now, List<XPSystemData.XPSystemDataItem> table) =>
        Enumerable.Range(previous + 1, Math.Max(0, now - previous)).Select(level => table.Find(row => row.level == level)).OfType<XPSystemData.XPSystemDataItem>();

    void ShowIcons(int previousLevel, int newLevel, List<XPSystemData.XPSystemDataItem> table)
    {
        var shown = 0;
        foreach (var row in Levels(previousLevel, newLevel, table))
        {
            var level = newLevel - previousLevel > 1 ? Math.Min(row.level, LastLevel) : 0;
            if (row.zozoveReward > 0)
                Next()?.SetUpIcon(XPRewardType.Zozove, row.zozoveReward, level, false);
            EventManager.Fire(this, new Au_EORRewards());
            if ((XPRewardType)row.rewardType is not (XPRewardType.None or XPRewardType.Zozove) and var kind)
                Next()?.SetUpIcon(kind, row.rewardValue, level, false);
        }
        for (var i = 0; i < rewardIcons.Count; i++)
        {
            rewardIcons[i].Object.SetActive(i < shown);
            // Left and right of the large lantern in turn, further out where there are many.
            var (side, row) = (i % 2 == 0 ? -1 : 1, i / 2);
            var (x, y, scale) = shown switch
            {
                <= 2 => (610, 60, 1f),
                <= 4 => (464 + row * 300, 110 - row * 130, 0.72f),
                _ => (420 + row * 210, 150 - row * 170, 0.55f),
            };
            var place = new Vector2(side * x, y);
            rewardIcons[i].Area.At(new(0.5f), place + new Vector2(0, -Depth), new(380, 720), new(0.5f));
            rewardIcons[i].Object.LocalScale = new(scale);
            rewardIcons[i].Object.KillTweens();
            // One after the other they come up through the clouds.
            rewardIcons[i].Area.MoveAnchoredTo(place, 1.1f).With(Ease.OutBack).After(0.7f + i * 0.25f);
        }

        UI_RewardIcon? Next() => shown < rewardIcons.Count ? rewardIcons[shown++] : null;
    }

    IEnumerator Unlock(float delay)
    {
        yield return Wait.Seconds(delay);
        while (rewardQueue.TryDequeue(out var item))
        {
            if (item.singleReward is { } single)
                yield return Show(single);
            else if (item.largeReward is [_, { rewardType: (int)RewardTypes.Card }, ..] contents && RewardScreen is { } screen)
                yield return OpenChest(screen, contents, item.value);
            yield return Wait.Seconds(timeBetweenUnlocks);
        }
        completeCallback?.Invoke();
    }

    IEnumerator? Show(RewardData reward) => (RewardTypes)reward.rewardType switch
    {
        RewardTypes.Card when reward.cardItem is { } card => ShowCard(reward, card.newCardData),
        RewardTypes.Korvu when reward.korvuItem is { } korvu => ShowDiscipline(reward, korvu),
        _ => null,
    };

    IEnumerator ShowCard(RewardData reward, PlayFabInventoryCardData card)
    {
        RewardService.instance.ProcessReward(reward);
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        singleCardMoment.SetActive(true);
        singleCardMomentCard.RenderCard(new CardID(card.itemId, card.countStandard == 0)).Forget();
        singleCardMomentCard.Object.LocalScale = new(0, 1, 1);
        yield return Wait.Seconds(timeBetweenUnlocks / 2);
        singleCardMomentCard.Object.ScaleTo(1, 0.4f).With(Ease.OutBack);
        yield return Wait.Seconds(FlipTime);
        singleCardMoment.SetActive(false);
    }

    /// <summary>A discipline comes with somebody who will learn it.</summary>
    IEnumerator ShowDiscipline(RewardData reward, RewardData.RewardData_Korvu korvu)
    {
        RewardService.instance.ProcessReward(reward);
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        disciplineMoment.SetActive(true);
        disciplineMoment.Leap();
        disciplineImage.Artwork = UI_RewardIcon.DisciplineMedal(korvu.startingDisciplineIndex);
        disciplineLocText.SetTextDirectly(() => KorvuStringGenerator.GetCardSetName(korvu.startingDisciplineIndex));
        yield return Wait.Seconds(disciplineAnimationTime);
        var isFinished = false;
        Panels.GetPanel<PNL_KavomariCreation>().Setup(() => isFinished = true, korvu.newKorvuData.kavomariID, korvu.newKorvuData.diciplineID);
        Panels.Show(Hub_UIPanelIds.KavomariCreation);
        yield return Wait.For(() => isFinished);
        disciplineMoment.SetActive(false);
    }

    static UIPanelService Panels => Quorvell.GameFramework.Service.Get<UIPanelService>();

    static UIPanel? RewardScreen => Panels.GetPanels<IRewardOpening>().FirstOrDefault() as UIPanel;

    static IEnumerator OpenChest(UIPanel screen, List<RewardData> contents, int rarity)
    {
        yield return null;
        var opening = (IRewardOpening)screen;
        opening.SetRewards(contents);
        screen.ShowPopup();
        opening.StartOpeningSequence_Chest(RewardOpeningTypes.ChestOpening, new TrackedChest { chestRarity = rarity });
        yield return null;
        yield return Wait.For(() => !screen.Object.IsActiveSelf);
    }

    internal static UI_LevelUp AddTo(SceneObject root)
    {
        var screen = root.AddPainting(new LanternSky(), "Level Up");
        screen.Area.Fill(-60, 0, -60, 0);
        return screen.Object.Add<UI_LevelUp>(made =>
        {
            var all = screen.Object;
            for (var i = 0; i < MostIcons; i++)
                made.rewardIcons.Add(UI_RewardIcon.AddTo(all));
            var lantern = all.AddPainting(new SkyLantern(Dyes.Orange), "Lantern");
            lantern.Area.At(new(0.5f, 1), new(0, -126), new(622, 540));
            made.levelText = lantern.Object.AddPainting(new Proclamation("1"), "Level");
            made.levelText.Area.Fill(60, 130, 60, 100);
            made.pilot = lantern.Object.AddCreature();
            made.pilot.Area.At(new(0.5f, 0), new(0, -262), new(560, 330), new(0.5f, 0));
            var basket = lantern.Object.AddPainting(new Basket(), "Basket");
            basket.Area.At(new(0.5f, 0), new(0, -196), new(380, 150), new(0.5f, 1));
            var title = all.AddPainting(new Proclamation(""), "Title");
            title.Area.At(new(0.5f, 1), new(0, -6), new(900, 170));
            title.Object.Add<BigWord>(static word => word.Letters = static text => new Proclamation(text) { Arch = 18 }).Set(LocIDs.LevelUp_LevelUp);
            made.singleCardMoment = AddMoment("Card");
            made.singleCardMomentCard = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(made.singleCardMoment);
            made.singleCardMomentCard.Area.At(new(0.5f), default, new(520, 728));
            made.disciplineMoment = AddMoment("Discipline");
            made.disciplineImage = made.disciplineMoment.AddPainting(new Medal("paw-print", Dyes.Plum), "Emblem");
            made.disciplineImage.Area.At(new(0.5f), new(0, 100), new(420));
            made.disciplineLocText = made.disciplineMoment.AddText("", TypeStyle.Headline);
            made.disciplineLocText.Area.At(new(0.5f), new(0, -200), new(1200, 150));
            made.disciplineMoment.AddLabel(LocIDs.LevelUp_DisciplineUnlocked, TypeStyle.Title).Area.At(new(0.5f), new(0, -300), new(1200, 80));
            all.SetActive(false);

            SceneObject AddMoment(string name)
            {
                var moment = all.AddArea(name);
                moment.Fill();
                moment.Object.AddImage(Painted.Veil, "Veil").Area.Fill(-60, 0, -60, 0);
                moment.Object.SetActive(false);
                return moment.Object;
            }
        });
    }
}
