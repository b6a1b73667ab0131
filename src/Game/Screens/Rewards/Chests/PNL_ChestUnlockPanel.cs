/*
 * Shows one chest in a popup whose layout follows the chest's state. Show stores the chest and the
 * button's action, and then SetContext arranges the main button and info box while
 * SetContentsPanel picks the side of the tray; further setters take the time, price, contents and
 * chances. current2DChestItem is shared state that SetContext and SetTimeOnTimer dereference, so
 * Show must come first. MoveToAnchor and Fade do the motion, and both take zero seconds to mean an
 * immediate change.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Game.Screens.Rewards.Chests;

/// <summary>The details of a chest, with a button that unlocks or opens the chest.</summary>
public sealed partial class PNL_ChestUnlockPanel : UIPanel_Popup
{
    const float DoubleClickSeconds = 0.6f;

    /// <summary>
    /// The template overrides the three paddings with 56, 40 and 0 and leaves the duration as it
    /// is.
    /// </summary>
    public float contentHorizontalPadding = 140, contentVerticalPadding = 52, infoContentLeftPadding = 20,
        transitionAnimationDuration = 0.1f;

    public Vector2 middleBottomPivot = new(0.5f, 0), leftBottomPivot = new(0, 0), rightBottomPivot = new(1, 0),
        leftCentrePivot = new(0, 0.5f), middleCentrePivot = new(0.5f, 0.5f);

    public Button primaryButton = null!, setToRarityButton = null!, setToContentButton = null!;
    public UILocLabelBase chestSlotLabel = null!, infoPanelTimerLabel = null!, mainButtonTimerLabel = null!,
        mainButtonLabel = null!;
    public RectTransform infoPanelTransform = null!, infoBoxContentTransform = null!, infoPanelTimerTransform = null!;
    public RectTransform contentContainerTransform = null!, rarityContainerTransform = null!;
    public CanvasGroup infoPanelCanvasGroup = null!, mainButtonTimerGroup = null!, mainButtonCoinsGroup = null!;
    public ArtworkImage chestImage = null!;
    public UILocLabelBase cardsAmountText = null!, zozoveChanceText = null!, mainButtonCoinsLabel = null!;
    public UI_RarityTable rarityTable = null!;
    public List<UI_ChestContentData> allChestConentData = [];

    /// <summary>
    /// No case in SetContext matches None, so that value moves neither the button nor the info box.
    /// </summary>
    public enum ChestUnlockPanelContext
    {
        None = 0, CanStartUnlocking = 1, Unlocking = 2, Unlocked = 3, BlockedByOtherChest = 4,
    }

    public enum ContentPanelState { Content = 0, Rarity = 1 }

    public ChestUnlockPanelContext currentContext { get; private set; }

    public ContentPanelState currentContentPanelState { get; private set; }

    public UI_MainMenu_2DChestItem? current2DChestItem { get; private set; }

    public Action? onPrimaryButtonPressed { get; private set; }

    /// <summary>
    /// Without a chest this is 0, which selects the wooden one.
    /// </summary>
    int Rarity => current2DChestItem?.currentChest?.ChestRarity ?? 0;

    public void Show(UI_MainMenu_2DChestItem chestItem, ChestUnlockPanelContext context, Action onPrimaryButtonPressed,
        bool transitionContexts)
    {
        (current2DChestItem, this.onPrimaryButtonPressed) = (chestItem, onPrimaryButtonPressed);
        chestImage.Artwork = ChestPictures.GetClosedChest(Rarity);
        SetTitle(chestItem.GetChestTitleLocID());
        // Callers ask for a transition only when the player has just started to unlock the chest.
        SetContext(context, hasJustStartedUnlocking: transitionContexts);
        // Runs after the chest is stored, because it also picks the open picture by rarity. A
        // popup left on the chances returns to the contents.
        SetContentsPanelToContent();
        // The index starts at 0, so the first slot reads 1.
        chestSlotLabel.SetSubstituteStrings([$"{chestItem.GetChestSlotIndex() + 1}"]);
        // Read before ShowPopup. A popup that is already open gets its settings again but neither
        // a second opening nor the opening sound.
        var isAlreadyOpen = Object.IsActiveSelf;
        if (isAlreadyOpen)
        {
            ApplyPopupSettings(CurrentPopupSettings);
            return;
        }
        ShowPopup();
        EventManager.Fire(this, new Au_In());
    }

    public void SetTimeOnTimer()
    {
        var chestItem = current2DChestItem!;
        // A chest that is being unlocked shows the time left; otherwise timeToOpen, in seconds, is
        // turned into hours, so 10800 gives 3 and 0.
        var (hours, minutes) = chestItem.IsUnlocking
            ? (chestItem.GetRemainingTime.Hours, chestItem.GetRemainingTime.Minutes)
            : (chestItem.currentChest!.timeToOpen / 3600, 0);
        infoPanelTimerLabel.SetSubstituteStrings([$"{hours}", $"{minutes}"]);
        mainButtonTimerLabel.SetSubstituteStrings([$"{hours}", $"{minutes}"]);
    }

    public void SetChestPanelContents(ChestContentsData contents, RarityTableData rarityData)
    {
        zozoveChanceText.SetTextDirectly($"{contents.zozoveChance.X}-{contents.zozoveChance.Y}");
        cardsAmountText.SetTextDirectly($"×{contents.cardsInChest}");
        SetChestRarityTable(rarityData);
    }

    public void SetChestBuyAmount(int amount) => mainButtonCoinsLabel.SetTextDirectly($"{amount}");

    public void SetChestRarityTable(RarityTableData rarityData) => rarityTable.PopulateRarityTable(rarityData);

    public void SetMainButtonText(LocID textId) => mainButtonLabel.Set(textId);

    public void SetContentsPanelToRarity() => SetContentsPanel(ContentPanelState.Rarity);

    public void SetContentsPanelToContent() => SetContentsPanel(ContentPanelState.Content);

    public void ToggleContentPanelState() =>
        SetContentsPanel(currentContentPanelState == ContentPanelState.Content
            ? ContentPanelState.Rarity
            : ContentPanelState.Content);

    public void OnPrimaryButtonPressed()
    {
        onPrimaryButtonPressed?.Invoke();
        EventManager.Fire(this, new Au_Confirm());
    }

    protected override void OnInit() => primaryButton.OnClick += OnPrimaryButtonPressed;

    void SetContentsPanel(ContentPanelState state)
    {
        currentContentPanelState = state;
        var isContent = state == ContentPanelState.Content;
        contentContainerTransform.Object.SetActive(isContent);
        setToRarityButton.Object.SetActive(isContent);
        rarityContainerTransform.Object.SetActive(!isContent);
        setToContentButton.Object.SetActive(!isContent);
        // Only the picture of this chest's rarity may appear, and none on the chances side.
        foreach (var (rarity, openChestPicture) in allChestConentData)
            openChestPicture.SetActive(isContent && (int)rarity == Rarity);
    }

    void SetContext(ChestUnlockPanelContext context, bool hasJustStartedUnlocking)
    {
        currentContext = context;
        var transitionSeconds = hasJustStartedUnlocking ? transitionAnimationDuration : 0;
        // Taken once: the delayed step that enables the button uses this result, not a later
        // balance.
        var canPay = ServerService.User.Currency.Zozove >= current2DChestItem!.GetChestCostToUnlock();
        switch (context)
        {
            case ChestUnlockPanelContext.CanStartUnlocking or ChestUnlockPanelContext.Unlocked:
                MoveToAnchor(primaryButton.Area, middleBottomPivot, x: 0, contentVerticalPadding, transitionSeconds);
                // A fade still running from an earlier context would otherwise compete with this
                // one.
                infoPanelCanvasGroup.Object.KillTweens();
                infoPanelCanvasGroup.FadeTo(0, transitionSeconds);
                // canPay plays no part here, as these contexts show no price.
                primaryButton.IsInteractable = true;
                break;
            case ChestUnlockPanelContext.Unlocking:
                ShowInfo(infoCorner: leftBottomPivot, buttonCorner: rightBottomPivot, textAnchor: leftCentrePivot,
                    LocIDs.Chests_UntilUnlock, hasTimer: true);
                break;
            case ChestUnlockPanelContext.BlockedByOtherChest:
                ShowInfo(infoCorner: rightBottomPivot, buttonCorner: leftBottomPivot, textAnchor: middleCentrePivot,
                    GetWaitingReason(), hasTimer: false);
                break;
        }
        // A chest with no waiting time skips the time row and is labelled to open now, even though
        // its unlocking has not started.
        var buttonShowsTime = context == ChestUnlockPanelContext.CanStartUnlocking
            && current2DChestItem.currentChest is { timeToOpen: > 0 };
        var buttonShowsPrice =
            context is ChestUnlockPanelContext.Unlocking or ChestUnlockPanelContext.BlockedByOtherChest;
        SetMainButtonText(buttonShowsTime ? LocIDs.Chests_StartUnlock : LocIDs.Chests_OpenNow);
        // With the lower row in use, the label gets 150 - 62 - 4 = 84 of the button's height,
        // otherwise 150 - 12 - 16 = 122.
        var (bottomMargin, topMargin) = buttonShowsTime || buttonShowsPrice ? (62, 4) : (12, 16);
        mainButtonLabel.Area.Fill(26, bottomMargin, 26, topMargin);
        Fade(mainButtonTimerGroup, isShown: buttonShowsTime, transitionSeconds);
        Fade(mainButtonCoinsGroup, isShown: buttonShowsPrice, transitionSeconds);

        // Puts the info box and the button in opposite corners. The moves come before the fade and
        // the sequence, because MoveToAnchor kills the tweens of the object it moves and would
        // cancel them.
        void ShowInfo(Vector2 infoCorner, Vector2 buttonCorner, Vector2 textAnchor, LocStruct text, bool hasTimer)
        {
            MoveToCorner(infoPanelTransform, infoCorner);
            MoveToCorner(primaryButton.Area, buttonCorner);
            MoveToAnchor(infoBoxContentTransform, textAnchor, infoContentLeftPadding, y: 0, transitionSeconds);
            infoPanelCanvasGroup.Object.SetActive(true);
            infoPanelCanvasGroup.FadeTo(1, transitionSeconds);
            SetBodyText(text);
            infoPanelTimerTransform.Object.SetActive(hasTimer);
            // A double click on the button that starts the unlocking must not also open the chest for Zozove.
            primaryButton.IsInteractable = canPay && !hasJustStartedUnlocking;
            if (hasJustStartedUnlocking)
                Tween.Sequence(primaryButton.Object,
                    [(DoubleClickSeconds, () => primaryButton.IsInteractable = canPay)]);
        }

        void MoveToCorner(RectTransform part, Vector2 corner)
        {
            // The padding points inwards: with the template's value, 56 from the left corner and
            // -56 from the right one.
            var x = corner == leftBottomPivot ? contentHorizontalPadding : -contentHorizontalPadding;
            MoveToAnchor(part, corner, x, contentVerticalPadding, transitionSeconds);
        }
    }

    static LocStruct GetWaitingReason()
    {
        var otherChest = ChestService.instance.GetTrackChests().GetCurrentlyUnlockingChest();
        // A timer that has run out means that the other chest is ready but unopened; then the text
        // names its owner, with an empty name when the inventory has none.
        if (otherChest is null || otherChest.unlockTimer > ServerService.Now)
            return LocIDs.Chests_AnotherInProgress;
        var owner = KorvuService.instance.GetSimpleKorvuItemFromInventory(otherChest.korvID);
        return new LocStruct(LocIDs.Chests_AnotherReady, [owner?.name ?? ""]);
    }

    static void MoveToAnchor(RectTransform part, Vector2 anchor, float x, float y, float seconds)
    {
        var startCenter = GetCenter();
        // Place with no offset shows where the new anchor puts the part. If the centre goes from 0
        // to 370, the offset of -370 puts it back at 0.
        part.Place(anchor, default, part.Size);
        // The animation must start where the part was before its anchor changed.
        part.AnchoredPosition = startCenter - GetCenter();
        // Stops an earlier move. For the main button it also cancels a pending DoubleClickSeconds
        // step, which holds the payment result of an earlier call.
        part.Object.KillTweens();
        if (seconds == 0)
            part.AnchoredPosition = new(x, y);
        else
            part.MoveAnchoredPositionTo(new(x, y), seconds);

        Vector2 GetCenter() =>
            new Vector2(part.Object.LocalPosition.X, part.Object.LocalPosition.Y) + part.Rect.Center;
    }

    static void Fade(CanvasGroup group, bool isShown, float seconds)
    {
        // Also stops an earlier fade-out, whose last step would hide a group that is now wanted.
        group.Object.KillTweens();
        // A group is switched on before it fades in and off only after it has faded out.
        if (isShown)
            group.Object.SetActive(true);
        if (seconds == 0)
        {
            group.Alpha = isShown ? 1 : 0;
            group.Object.SetActive(isShown);
        }
        else if (isShown)
            group.FadeTo(1, seconds);
        else
            group.FadeTo(0, seconds).Then(() => group.Object.SetActive(false));
    }
}
