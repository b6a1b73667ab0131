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
/// The way of a new creature: the server makes it, its traits come out of the dark one after the other, the player names it
/// and sees its powers, and then chooses its discipline.
/// </summary>
public sealed partial class KorvCreation_Appearance : Component
{
    const int None = -1;
    const float RefusalTime = 1.5f, NamingDelay = 2.25f;

    /// <summary>The order in which the traits are revealed.</summary>
    static readonly string[] stages =
        [AttributeTraits.Fur, AttributeTraits.Clothes, AttributeTraits.Eyes, AttributeTraits.Headwear, AttributeTraits.Mouth, AttributeTraits.Accessory];

    readonly Queue<IEnumerator> revealQueue = [];
    readonly List<PF_TraitPipTweenController> traitPips = [];
    readonly List<PF_TraitDisplay> traitDisplays = [];
    SceneObject korvuCreationPage = null!, disciplinePage = null!, cheatingUI = null!, traitsUI = null!, powersUI = null!, traitDisplay = null!, suspense = null!;
    PF_PowersUnlocked powersPage = null!;
    KorvCreation_DisciplineSelection disciplineSelection = null!;
    UILocLabelTextMesh holdToSkipText = null!, rarityText = null!, nameText = null!;
    Material traitBackgroundMaterial = null!;
    Bar holdDownBar = null!;
    ShowHideTweenAnimator holdDownBarAnimator = null!;
    TweenAnimator korvuMovementTween = null!;
    RawImage picture = null!;

    PNL_KavomariCreation popup = null!;
    KorvUnlockData unlockData = null!;
    Routine? revealRunner, holding;
    Tween? holdTween;
    int kavomariID = None, disciplineID = None, unlockStage = -1;
    bool kavomariNamed, buttonDown, allowNaming;

    /// <summary>All traits are out.</summary>
    public bool revealCalled { get; private set; }

    public bool enableHoldToSkip { get; init; } = true;

    /// <summary>Traits that would give the creature away before the end.</summary>
    public List<string> blackListedTraited { get; init; } = [];

    public float finalBackgroundTime { get; init; } = 1.5f;

    public float holdDownTime { get; init; } = 3;

    public float timeUntilHoldDownText { get; init; } = 2.5f;

    /// <summary>Whether the server has sent a creature.</summary>
    internal bool HasSomebody => unlockData is not null;

    internal bool IsNamed => traitDisplay.IsActiveSelf;

    /// <summary>Tells how rare traits are.</summary>
    internal Button TraitButton { get; private set; } = null!;

    /// <summary>Leads from the powers to the disciplines.</summary>
    internal Button PowersNextButton { get; private set; } = null!;

    /// <summary>Around the creature and all that is told of its looks.</summary>
    internal RectTransform Tablets { get; private set; } = null!;

    internal RectTransform Powers { get; private set; } = null!;

    internal KorvCreation_DisciplineSelection Disciplines => disciplineSelection;

    UI_KavomariCreation_RTManager RTManager => popup.RTManager;

    SceneObject Hint => holdToSkipText.Object.Parent!;

    /// <summary>The trait category of a stage, empty for none.</summary>
    public static string GetTraitAtStage(int stage) => stages.ElementAtOrDefault(stage) ?? "";

    /// <param name="_kavomariID">A creature whose creation was left unfinished, or -1 for a new one.</param>
    /// <param name="_disciplineID">The discipline that it has already, or -1 to choose one.</param>
    public void Open(PNL_KavomariCreation _popup, int _kavomariID, int _disciplineID)
    {
        (popup, kavomariID, disciplineID) = (_popup, _kavomariID, _disciplineID);
        picture.Texture = RTManager.Picture;
        revealRunner = StartRoutine(RunReveals());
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
        // Nobody who was met before stands there while the server is asked.
        RTManager.ResetModel();
        var created = (await ServerCall.Run(Create)).Value;
        if (!this.IsAlive())
            return;
        // Refused for whatever reason, there is nobody to show.
        if (created is null or { noKorvuAvailable: true } || KorvuService.instance.GetFullKorvuItemFromInventory(created.newKorvuID) is null)
        {
            StartRoutine(Refuse());
            return;
        }
        traitsUI.SetActive(true);
        unlockData = new KorvUnlockData(created);
        for (var stage = 0; stage < stages.Length; stage++)
            traitPips[stage].Setup(KorvuService.instance.GetTraitRarity(TraitAt(stage)), TraitAt(stage));
        SetBackgroundToRarity(0, 0, 0, 0);
        holdDownBar.Amount = 0;
        StartRoutine(ShowHint());
    }

    async Task<KorvuCreatedData?> Create()
    {
        await CardRenderer.Instance.UnloadAllRenders();
        var created = kavomariID == None ? await ServerService.User.CreateKorvu() : new KorvuCreatedData { newKorvuID = kavomariID };
        // What it wears has to be modelled before it can be put on without a hitch.
        if (created is not null && KorvuService.instance.allKorvuAppearanceData.GetValueOrDefault(created.newKorvuID) is { } look)
            await TraitMeshes.Prepare(look);
        return created;
    }

    IEnumerator ShowHint()
    {
        yield return Wait.Seconds(timeUntilHoldDownText);
        if (!revealCalled)
            Hint.SetActive(true);
    }

    IEnumerator Refuse()
    {
        korvuCreationPage.SetActive(false);
        cheatingUI.SetActive(true);
        yield return Wait.Seconds(RefusalTime);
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
        // Another try may go better.
        kavomariNamed = false;
        Hint.SetActive(true);
    }

    internal void PopulateAndShowTraitDisplay()
    {
        nameText.SetTextDirectly(KorvuService.instance.GetSimpleKorvuItemFromInventory(unlockData.unlockedKorvuID)?.name);
        foreach (var (display, category) in traitDisplays.Zip(AttributeTraits.attributes))
            display.Setup(unlockData.appearance.GetValue(category.ToLowerInvariant()), category);
        foreach (var pip in traitPips)
            pip.Hide();
        suspense.SetActive(false);
        Hint.SetActive(false);
        rarityText.Object.Parent!.SetActive(false);
        traitDisplay.SetActive(true);
        korvuMovementTween.Play();
    }
}
