/*
 * Runs the creation of a Korvu from the server request to the discipline page. Open stores the
 * request, starts the reveal queue and loads or creates the Korvu; if that fails, a notice is
 * shown and the player returns to the main menu. On success unlockData is set, and the later steps
 * depend on it. Once a name is stored on the server, the trait sheet appears, and its next button
 * leads to the powers and from there to the discipline selection. Server calls run without being
 * awaited by the UI, so their continuations check that the screen still exists.
 */
using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.FTUE.Events;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Screens.Collection;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.UI.Tweening;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>The pages on which a player reveals and names a new Korvu and chooses a discipline for it.</summary>
public sealed partial class KorvCreation_Appearance : Component
{
    const int None = -1;
    const float ErrorDuration = 1.5f, NamingDelay = 2.25f;

    /// <summary>
    /// The index in this array is the stage number. The template makes one pip per entry, the first
    /// three on the left and the rest on the right, so reordering also moves the pips on the
    /// screen.
    /// </summary>
    static readonly string[] revealOrder =
        [AttributeTraits.Fur, AttributeTraits.Clothes, AttributeTraits.Eyes, AttributeTraits.Headwear,
            AttributeTraits.Mouth, AttributeTraits.Accessory];

    readonly Queue<IEnumerator> revealQueue = [];
    readonly List<PF_TraitPipTweenController> traitPips = [];
    readonly List<PF_TraitDisplay> traitDisplays = [];
    SceneObject korvuCreationPage = null!, disciplinePage = null!, cheatingUI = null!, traitsUI = null!,
        powersUI = null!, traitDisplay = null!, revealDecoration = null!;
    PF_PowersUnlocked powersPage = null!;
    KorvCreation_DisciplineSelection disciplineSelection = null!;
    UILocLabelTextMesh holdToSkipText = null!, rarityText = null!, nameText = null!;
    Material traitBackgroundMaterial = null!;
    Bar holdDownBar = null!;
    ShowHideTweenAnimator holdDownBarAnimator = null!;
    TweenAnimator korvuMovementTween = null!;
    RawImage korvuPicture = null!;

    PNL_KavomariCreation popup = null!;
    KorvUnlockData unlockData = null!;
    Routine? revealQueueRoutine, holdRoutine;
    Tween? holdTween;
    /// <summary>
    /// For the two ids, -1 means that none was given: the Korvu has to be created, or the player
    /// chooses the discipline. Stage -1 lies before the first trait, and GetTraitAtStage returns an
    /// empty text for it.
    /// </summary>
    int kavomariID = None, disciplineID = None, unlockStage = -1;
    bool kavomariNamed, buttonDown, allowNaming;

    /// <summary>Whether all traits have been revealed.</summary>
    public bool revealCalled { get; private set; }

    public bool enableHoldToSkip { get; init; } = true;

    /// <summary>Traits that stay hidden until the whole Korvu is shown.</summary>
    public List<string> blackListedTraited { get; init; } = [];

    public float finalBackgroundTime { get; init; } = 1.5f;

    public float holdDownTime { get; init; } = 3;

    public float timeUntilHoldDownText { get; init; } = 2.5f;

    internal bool HasKorvu => unlockData is not null;

    /// <summary>True once the Korvu's name and all traits are shown. Stays true on later pages.</summary>
    internal bool IsTraitDisplayShown => traitDisplay.IsActiveSelf;

    internal Button TraitRaritiesButton { get; private set; } = null!;

    internal Button PowersNextButton { get; private set; } = null!;

    internal RectTransform TraitAreaForTutorial { get; private set; } = null!;

    internal RectTransform PowersAreaForTutorial { get; private set; } = null!;

    internal KorvCreation_DisciplineSelection DisciplineSelection => disciplineSelection;

    /// <summary>
    /// Reads through popup, so it can be used only after Open has stored the popup.
    /// </summary>
    UI_KavomariCreation_RTManager RTManager => popup.RTManager;

    // holdToSkipText tells the player to tap. The words "Hold to skip" are on holdDownBar.
    SceneObject TapHint => holdToSkipText.Object.Parent!;

    /// <summary>Returns the trait's category, such as "Fur", or an empty text for an invalid stage.</summary>
    public static string GetTraitAtStage(int stage) => revealOrder.ElementAtOrDefault(stage) ?? "";

    /// <param name="_kavomariID">A Korvu that the player already owns, or -1 to create one.</param>
    /// <param name="_disciplineID">The discipline of the Korvu, or -1 to let the player choose.</param>
    public void Open(PNL_KavomariCreation _popup, int _kavomariID, int _disciplineID)
    {
        (popup, kavomariID, disciplineID) = (_popup, _kavomariID, _disciplineID);
        korvuPicture.Texture = RTManager.Picture;
        revealQueueRoutine = StartRoutine(PlayQueuedReveals());
        SetupKavomariGeneration().Forget();
    }

    /// <summary>
    /// The flag is set before the server has answered. SetKorvuName clears it again if the name
    /// could not be stored.
    /// </summary>
    public void OnKorvuNameSet(string name)
    {
        kavomariNamed = true;
        SetKorvuName(name).Forget();
    }

    /// <summary>
    /// Needs unlockData, so the Korvu must have been loaded. The powers are filled in before their
    /// page is shown, and the event is fired only after the pages have been swapped.
    /// </summary>
    public void UI_MoveToPowersPage()
    {
        EventManager.Fire(this, new Au_ShowKorvuPowerPage());
        powersPage.Setup(unlockData);
        traitsUI.SetActive(false);
        powersUI.SetActive(true);
        EventManager.Fire(this, new TraitsViewedEvent());
    }

    /// <summary>
    /// Hiding korvuCreationPage also hides the powers, which are its children. RTManagerCardPack
    /// has to be assigned before the setup call, because the setup takes the pack's picture from it
    /// and selects a discipline at once.
    /// </summary>
    public void UI_MoveToDisciplineSelectionPage()
    {
        korvuCreationPage.SetActive(false);
        disciplinePage.SetActive(true);
        disciplineSelection.RTManagerCardPack = popup.RTManagerCardPack;
        disciplineSelection.SetupDisciplineSelection(unlockData, kavomariID, disciplineID, popup);
        EventManager.Fire(this, new KorvPowersViewedEvent());
    }

    async Task SetupKavomariGeneration()
    {
        TapHint.SetActive(false);
        RTManager.ResetModel();
        var newKorvu = (await ServerCall.Try(GetOrCreateKorvu)).Value;
        // The player may have left during the server call, and then the objects below no longer
        // exist.
        if (!this.IsAlive())
            return;
        // Three cases count as failure: no answer, an answer that no Korvu is available, and an id
        // that the inventory does not contain. They are checked before unlockData is built, so
        // HasKorvu stays false after a failure.
        if (newKorvu is null or { noKorvuAvailable: true }
            || KorvuService.instance.GetFullKorvuItemFromInventory(newKorvu.newKorvuID) is null)
        {
            StartRoutine(ShowErrorAndLeave());
            return;
        }
        traitsUI.SetActive(true);
        unlockData = new KorvUnlockData(newKorvu);
        for (var stage = 0; stage < revealOrder.Length; stage++)
            traitPips[stage].Setup(KorvuService.instance.GetTraitRarity(GetTraitName(stage)), GetTraitName(stage));
        SetBackgroundToRarity(rareAmount: 0, epicAmount: 0, legendaryAmount: 0, seconds: 0);
        holdDownBar.Amount = 0;
        StartRoutine(ShowHint());
    }

    /// <summary>
    /// For a Korvu that is already owned, no creation request is sent: the result is built from its
    /// id alone. Without appearance data for the id, the mesh loading is skipped and the Korvu is
    /// still returned.
    /// </summary>
    async Task<KorvuCreatedData?> GetOrCreateKorvu()
    {
        await CardRenderer.Instance.UnloadAllRenders();
        var newKorvu = kavomariID == None ? await ServerService.User.CreateKorvu()
            : new KorvuCreatedData { newKorvuID = kavomariID };
        // Loads the meshes now, so that the first reveal does not have to wait for them.
        if (newKorvu is not null
            && KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(newKorvu.newKorvuID) is { } look)
            await TraitMeshes.PrepareFor(look);
        return newKorvu;
    }

    IEnumerator ShowHint()
    {
        yield return Wait.Seconds(timeUntilHoldDownText);
        // All traits may have been revealed during the wait, and the hint to tap would then come
        // too late.
        if (!revealCalled)
            TapHint.SetActive(true);
    }

    /// <summary>
    /// Shows the refusal page for 1.5 seconds. The main menu and the navigation bar are unlocked
    /// before the state changes, so that the player can use them on arrival.
    /// </summary>
    IEnumerator ShowErrorAndLeave()
    {
        korvuCreationPage.SetActive(false);
        cheatingUI.SetActive(true);
        yield return Wait.Seconds(ErrorDuration);
        popup.UIPanelService.GetPanel<PNL_MainMenu>().Locked = false;
        popup.UIPanelService.GetPanel<PNL_NavBar>().Locked = false;
        FSM_Hub.FSM.ChangeState("MainMenu");
    }

    /// <summary>
    /// Shows the traits only when the server reports the name as stored. Otherwise the naming flag
    /// is cleared and the tap hint returns, which leaves the player on the reveal page. The Korvu
    /// must be in the inventory, because the result of the lookup is used without a null check.
    /// </summary>
    async Task SetKorvuName(string name)
    {
        var korvu = KorvuService.instance.GetSimpleKorvuItemFromInventory(unlockData.unlockedKorvuID)!;
        korvu.name = name;
        var isNameStored = (await ServerCall.Try(() => KorvuService.instance.UpdateKorvuName(korvu))).Value;
        if (!this.IsAlive())
            return;
        if (isNameStored)
        {
            PopulateAndShowTraitDisplay();
            return;
        }
        NoInternetHandler.KorvuCreationFlowInterrupt();
        kavomariNamed = false;
        TapHint.SetActive(true);
    }

    internal void PopulateAndShowTraitDisplay()
    {
        var korvu = KorvuService.instance.GetSimpleKorvuItemFromInventory(unlockData.unlockedKorvuID);
        nameText.SetTextDirectly(korvu?.name);
        // Pairs rows and categories by position; the template made one row for each category in
        // the same list. The value is looked up under the lower-case name, for example "fur" for
        // "Fur", while the row gets the category unchanged.
        foreach (var (display, category) in traitDisplays.Zip(AttributeTraits.attributes))
            display.Setup(unlockData.appearance.GetValue(category.ToLowerInvariant()), category);
        foreach (var pip in traitPips)
            pip.Hide();
        revealDecoration.SetActive(false);
        TapHint.SetActive(false);
        rarityText.Object.Parent!.SetActive(false);
        // Also makes IsTraitDisplayShown true. The reveal parts are cleared away first, so they do
        // not overlap the sheet while the Korvu slides left.
        traitDisplay.SetActive(true);
        korvuMovementTween.Play();
    }
}
