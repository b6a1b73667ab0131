/*
 * Lets the player swipe through piles of packs and open one or several of the chosen kind. The
 * scroll view is the source of the position: Update copies its fraction to the render object,
 * which moves the 3D piles, and then passes the closest pile to UpdateUI. Drags, arrows and opened
 * packs all end in ScrollTo, which changes only the scroll fraction, so the chosen pack follows by
 * itself. Opening sends a request to the server and, if rewards come back, hands them to the
 * reward panel. OnInit must have created the render object before the panel is shown.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Rewards.Opening;
using Ozl.Utilities;
using Quorvell.Events;

namespace Korvu.Game.Screens.Packs;

/// <summary>Shows the player's unopened card packs and opens them.</summary>
public sealed partial class PNL_Armory_PackSelection : UIPanel
{
    /// <summary>The server opens at most five packs at once.</summary>
    const int MaxPacksAtOnce = 5;

    /// <summary>Snapping to a pack begins when scrolling is slower than this, in canvas units per second.</summary>
    const float MaxSpeedToSnap = 50;

    public KorvuScrollRect scrollRect = null!;
    public Template renderTexturePrefab = RT_Armory_PackSelection.Template;
    public List<SceneObject> buttonsGroup = [];
    public UILocLabelTextMesh multiOpenButtonText = null!, mainText = null!;
    public RectTransform mainTextTween = null!;
    public RT_Armory_PackSelection renderTextureObject = null!;
    public Armory_PackSelection_3DPack current3DPack = null!;
    public bool dragging;
    public PNL_RewardOpening rewardUIPanel = null!;

    readonly List<Button> arrows = [];
    Button packButton = null!;
    RawImage packsImage = null!;
    /// <summary>
    /// The language in which the texts were last composed; when it differs from the current one,
    /// Update has them composed again.
    /// </summary>
    LocLanguages shownLanguage;
    Routine? snapRoutine;

    public void OpenOnePack() => OpenPack(1);

    /// <summary>
    /// With 3 packs owned this opens 3, with 8 it opens 5. UpdateUI disables the button at zero.
    /// </summary>
    public void OpenMultiPack() => OpenPack(Math.Min(GetOwnedCount(current3DPack.packItemID), MaxPacksAtOnce));

    /// <summary>
    /// The request takes the pack's id now, so scrolling on while the server answers does not
    /// change what is opened.
    /// </summary>
    public void OpenPack(int amount) =>
        SendClaimReward(new() { packItemID = current3DPack.packItemID, amount = amount }).Forget();

    public async Task SendClaimReward(OpenPackRequest request)
    {
        var result = await ServerCall.Try(() => ServerService.User.UserPlayerData.OpenPack(request));
        // The player may have left this screen for a match in the meantime.
        if (result.Value is { } rewards && this.IsAlive() && Object.IsActive)
        {
            // The rewards are handed over before the panel is shown and its opening sequence
            // starts.
            rewardUIPanel.SetRewards(rewards);
            UIPanelService.Show(rewardUIPanel.PanelId);
            rewardUIPanel.StartOpeningSequence_Pack(RewardOpeningTypes.CardPackOpening,
                PackKind.Get(request.packItemID).Rarity);
            // The pack shown is still the same, so without the bypass the new count would not
            // appear.
            UpdateUI(current3DPack, bypassCheck: true);
            // When the last pack of this kind is gone, the carousel moves to the first kind that
            // still has some. If there is none, it stays.
            if (GetOwnedCount(current3DPack.packItemID) == 0
                && renderTextureObject.all3DPacks.Find(static pack => GetOwnedCount(pack.packItemID) > 0) is { } next)
                ScrollTo(next);
        }
        // Checked apart from the block above, because opened packs count towards quests even if
        // the player has left the screen. A call without a result counts nothing.
        if (result.Value is null)
            return;
        QuestsService.instance.UpdateQuestData((int)QuestTrackedStat.OpenCardPacks, request.amount);
        await QuestsService.instance.SendUpdatedTrackedQuestData();
    }

    /// <param name="bypassCheck">True to update the screen even if the pack is already shown.</param>
    public void UpdateUI(Armory_PackSelection_3DPack packToShow, bool bypassCheck)
    {
        // Update calls this in each frame. Without this exit the tweens below would be restarted
        // every time and not get to their end.
        if (packToShow == current3DPack && !bypassCheck)
            return;
        current3DPack = packToShow;
        arrows[0].Object.SetActive(packToShow != renderTextureObject.all3DPacks[0]);
        arrows[1].Object.SetActive(packToShow != renderTextureObject.all3DPacks[^1]);
        foreach (var pack in renderTextureObject.all3DPacks)
            pack.Count = GetOwnedCount(pack.packItemID);
        var ownedCount = GetOwnedCount(packToShow.packItemID);
        packButton.IsInteractable = ownedCount > 0;
        // Owning 5 still reads as opening all packs; from 6 on, the label names the number 5.
        if (ownedCount <= MaxPacksAtOnce)
            multiOpenButtonText.Set(LocIDs.PackSelection_OpenAllPacks);
        else
            multiOpenButtonText.Set(LocIDs.PackSelection_OpenXPacks, [$"{MaxPacksAtOnce}"]);
        mainText.Set(LocIDs.PackSelection_PacksToOpen,
            [Colorize("#FFFFFF", $"{ownedCount}"),
                Colorize("#E6B05A", KorvuStringGenerator.GetLocID(PackKind.Get(packToShow.packItemID).Title))]);
        shownLanguage = LocManager.CurrentLanguage;
        foreach (var buttonParent in buttonsGroup)
        {
            // A hidden button would still react to Enter, so it is disabled.
            buttonParent.GetInChildren<Button>()!.IsInteractable = ownedCount > 0;
            buttonParent.KillTweens();
            buttonParent.ScaleTo(ownedCount > 0 ? 1 : 0, ownedCount > 0 ? 0.3f : 0.1f);
        }
        mainTextTween.Object.KillTweens();
        // Without packs the sign sinks into the space that the shrinking buttons leave.
        mainTextTween.MoveAnchoredPositionTo(new(0, ownedCount > 0 ? 100 : 0), 0.3f);
    }

    /// <summary>Returns the pack that is closest to the middle of the screen.</summary>
    public Armory_PackSelection_3DPack GetClosestPack() =>
        renderTextureObject.all3DPacks.Reverse<Armory_PackSelection_3DPack>()
            .MinBy(pack => MathF.Abs(pack.lerpValue - renderTextureObject.lerpValue))!;

    public void StartDragging()
    {
        // Ends a waiting Snap, while killing the tweens stops a running ScrollTo, so that neither
        // pulls against the finger.
        dragging = true;
        Object.KillTweens();
    }

    public void EndDragging()
    {
        dragging = false;
        // A quick second swipe may end while the first Snap still waits for the scrolling to slow
        // down.
        snapRoutine?.Stop();
        snapRoutine = StartRoutine(Snap());
    }

    public void Dragging() { }

    public void OnBackButtonPressed()
    {
        UIPanelService.SetNavBarVisible(true);
        UI_ClosePopup_Confirm();
    }

    protected override void OnInit()
    {
        // Created once and kept switched off while the panel is hidden, so the packs are not
        // animated then.
        renderTextureObject = renderTexturePrefab.Instantiate<RT_Armory_PackSelection>();
        renderTextureObject.Object.KeepAcrossScenes();
        renderTextureObject.Object.SetActive(false);
        packsImage.Texture = renderTextureObject.Picture;
    }

    protected override void OnShowCalled()
    {
        renderTextureObject.Object.SetActive(true);
        rewardUIPanel = UIPanelService.GetPanel<PNL_RewardOpening>();
        // Removing the handler first keeps it from being subscribed twice if the panel is shown
        // again without having been hidden.
        scrollRect.OnDragEvent -= Dragging;
        scrollRect.OnDragEvent += Dragging;
        dragging = false;
        scrollRect.ScrolledFraction = Vector2.Zero;
        renderTextureObject.lerpValue = 0;
        // The first pack may still be the current one from the last visit, while the counts have
        // changed since, so the check is bypassed.
        UpdateUI(renderTextureObject.all3DPacks[0], bypassCheck: true);
    }

    protected override void Update()
    {
        renderTextureObject.lerpValue = scrollRect.ScrolledFraction.X;
        UpdateUI(GetClosestPack(), bypassCheck: shownLanguage != LocManager.CurrentLanguage);
    }

    protected override void OnHidden()
    {
        renderTextureObject.Object.SetActive(false);
        EventManager.Fire(this, new Au_Out());
        scrollRect.OnDragEvent -= Dragging;
    }

    static LocSubstring Colorize(string color, string text) =>
        new($"<color={color}>{text}</color>") { HasMarkup = true };

    /// <summary>
    /// A kind without an entry in the player's data counts as zero.
    /// </summary>
    static int GetOwnedCount(string packItemID) =>
        CardPackService.instance.allOwnedCardPackData.allPackByItemID.TryGetValue(packItemID, out var packData)
        ? packData.inventoryItem.Count : 0;

    void ScrollToNeighbour(int step)
    {
        var packs = renderTextureObject.all3DPacks;
        // Steps from the pack now closest to the middle, not from the target of a running scroll.
        // The clamp keeps the index within the list.
        ScrollTo(packs[Math.Clamp(packs.IndexOf(current3DPack) + step, 0, packs.Count - 1)]);
        EventManager.Fire(this, new Au_In());
    }

    IEnumerator Snap()
    {
        while (!dragging && scrollRect.Velocity.Length() > MaxSpeedToSnap)
            yield return null;
        // With packs at 0, 0.5 and 1, a stop at 0.3 scrolls to 0.5. At exactly 0.25 the later pack
        // wins, because GetClosestPack searches the reversed list and MinBy keeps the first of
        // equals.
        if (!dragging)
            ScrollTo(GetClosestPack());
    }

    void ScrollTo(Armory_PackSelection_3DPack pack)
    {
        // Leftover speed and an earlier tween would both move the content against the new tween.
        scrollRect.Stop();
        Object.KillTweens();
        Tween.Start(Object, 0.2f, () =>
        {
            // Read once, outside the inner function: each step then blends from a fixed start,
            // such as 0.35 halfway from 0.2 to 0.5.
            var from = scrollRect.ScrolledFraction.X;
            return progress => scrollRect.ScrolledFraction = new(from + (pack.lerpValue - from) * progress, 0);
        });
    }
}
