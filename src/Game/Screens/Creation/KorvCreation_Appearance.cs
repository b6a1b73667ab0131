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

/// <summary>
/// The pages on which a player receives a new creature. The server has chosen its traits, and the player reveals them
/// one by one. Then the player names the creature, sees its powers and chooses its discipline.
/// </summary>
public sealed partial class KorvCreation_Appearance : Component
{
    const int None = -1;
    const float RefusalDuration = 1.5f, NamingDelay = 2.25f;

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
    RawImage creaturePicture = null!;

    PNL_KavomariCreation popup = null!;
    KorvUnlockData unlockData = null!;
    Routine? revealRoutine, holdRoutine;
    Tween? holdTween;
    int kavomariID = None, disciplineID = None, unlockStage = -1;
    bool kavomariNamed, buttonDown, allowNaming;

    /// <summary>Whether all traits have been revealed.</summary>
    public bool revealCalled { get; private set; }

    public bool enableHoldToSkip { get; init; } = true;

    /// <summary>
    /// Traits that stay hidden until the whole creature is shown, because they would reveal too much of it.
    /// </summary>
    public List<string> blackListedTraited { get; init; } = [];

    public float finalBackgroundTime { get; init; } = 1.5f;

    public float holdDownTime { get; init; } = 3;

    public float timeUntilHoldDownText { get; init; } = 2.5f;

    /// <summary>Whether the server has sent the creature.</summary>
    internal bool HasCreature => unlockData is not null;

    internal bool IsNamed => traitDisplay.IsActiveSelf;

    /// <summary>Opens the popup with the rarities of traits.</summary>
    internal Button RaritiesButton { get; private set; } = null!;

    /// <summary>Leads from the powers to the disciplines.</summary>
    internal Button PowersNextButton { get; private set; } = null!;

    /// <summary>The area with the creature and its traits.</summary>
    internal RectTransform TraitArea { get; private set; } = null!;

    internal RectTransform PowersArea { get; private set; } = null!;

    internal KorvCreation_DisciplineSelection DisciplineSelection => disciplineSelection;

    UI_KavomariCreation_RTManager RTManager => popup.RTManager;

    SceneObject Hint => holdToSkipText.Object.Parent!;

    /// <summary>The category that is revealed at a stage from 0 to 5. Other stages have an empty text.</summary>
    public static string GetTraitAtStage(int stage) => revealOrder.ElementAtOrDefault(stage) ?? "";

    /// <param name="_kavomariID">The id of a creature that the player already owns, or -1 for a new one.</param>
    /// <param name="_disciplineID">The discipline that the creature has, or -1 if the player chooses one.</param>
    public void Open(PNL_KavomariCreation _popup, int _kavomariID, int _disciplineID)
    {
        (popup, kavomariID, disciplineID) = (_popup, _kavomariID, _disciplineID);
        creaturePicture.Texture = RTManager.Picture;
        revealRoutine = StartRoutine(PlayReveals());
        SetupKavomariGeneration().Forget();
    }

    public void OnKorvuNameSet(string name)
    {
        kavomariNamed = true;
        SetKorvuName(name).Forget();
    }

    public void UI_MoveToPowersPage()
    {
        EventManager.Fire(this, new Au_ShowKorvuPowerPage());
        powersPage.Setup(unlockData);
        traitsUI.SetActive(false);
        powersUI.SetActive(true);
        EventManager.Fire(this, new TraitsViewedEvent());
    }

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
        Hint.SetActive(false);
        // Otherwise, the previous creature would be visible until the server answers.
        RTManager.ResetModel();
        var creature = (await ServerCall.Run(CreateOrLoadCreature)).Value;
        if (!this.IsAlive())
            return;
        // The server has refused to create a creature, for example because the player has too little money.
        if (creature is null or { noKorvuAvailable: true }
            || KorvuService.instance.GetFullKorvuItemFromInventory(creature.newKorvuID) is null)
        {
            StartRoutine(ShowRefusal());
            return;
        }
        traitsUI.SetActive(true);
        unlockData = new KorvUnlockData(creature);
        for (var stage = 0; stage < revealOrder.Length; stage++)
            traitPips[stage].Setup(KorvuService.instance.GetTraitRarity(GetTraitName(stage)), GetTraitName(stage));
        SetBackgroundToRarity(0, 0, 0, 0);
        holdDownBar.Amount = 0;
        StartRoutine(ShowHint());
    }

    async Task<KorvuCreatedData?> CreateOrLoadCreature()
    {
        await CardRenderer.Instance.UnloadAllRenders();
        var creature = kavomariID == None ? await ServerService.User.CreateKorvu()
            : new KorvuCreatedData { newKorvuID = kavomariID };
        // Prepares the model now, so that the first reveal is not delayed.
        if (creature is not null
            && KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(creature.newKorvuID) is { } look)
            await TraitMeshes.CreateAll(look);
        return creature;
    }

    IEnumerator ShowHint()
    {
        yield return Wait.Seconds(timeUntilHoldDownText);
        if (!revealCalled)
            Hint.SetActive(true);
    }

    IEnumerator ShowRefusal()
    {
        korvuCreationPage.SetActive(false);
        cheatingUI.SetActive(true);
        yield return Wait.Seconds(RefusalDuration);
        popup.UIPanelService.GetPanel<PNL_MainMenu>().Locked = false;
        popup.UIPanelService.GetPanel<PNL_NavBar>().Locked = false;
        FSM_Hub.FSM.ChangeState("MainMenu");
    }

    async Task SetKorvuName(string name)
    {
        var record = KorvuService.instance.GetSimpleKorvuItemFromInventory(unlockData.unlockedKorvuID)!;
        record.name = name;
        var wasNamed = (await ServerCall.Run(() => KorvuService.instance.UpdateKorvuName(record))).Value;
        if (!this.IsAlive())
            return;
        if (wasNamed)
        {
            PopulateAndShowTraitDisplay();
            return;
        }
        NoInternetHandler.KorvuCreationFlowInterrupt();
        // The player can try again.
        kavomariNamed = false;
        Hint.SetActive(true);
    }

    internal void PopulateAndShowTraitDisplay()
    {
        var korvu = KorvuService.instance.GetSimpleKorvuItemFromInventory(unlockData.unlockedKorvuID);
        nameText.SetTextDirectly(korvu?.name);
        foreach (var (display, category) in traitDisplays.Zip(AttributeTraits.attributes))
            display.Setup(unlockData.appearance.GetValue(category.ToLowerInvariant()), category);
        foreach (var pip in traitPips)
            pip.Hide();
        revealDecoration.SetActive(false);
        Hint.SetActive(false);
        rarityText.Object.Parent!.SetActive(false);
        traitDisplay.SetActive(true);
        korvuMovementTween.Play();
    }
}
