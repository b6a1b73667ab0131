/*
 * Shows one Korvu in detail, with its name, rarity, traits, powers and a rendered model. AddParts
 * builds the interface and must run before Show, which fills in the data, opens the traits and
 * starts ShowModel. That task waits for the meshes, creates the model and its texture on first use
 * and reuses them later. Show sets shownKorvu and Hide clears it, which tells a waiting ShowModel
 * whether its request still counts.
 */
using Korvu.Audio;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Changes no Korvu itself: retiring runs the action given to Show, and a new name goes out through
/// OnKorvuNameChangedAction.
/// </summary>
public sealed class Kavomari_KorvuInfoOverlay : Component
{
    /// <summary>
    /// Negative, so that this model stands apart from the house's floors, which start at x = 15 and
    /// continue to the right.
    /// </summary>
    const int k_korvu3DOffset = -15;

    const int PictureWidth = 660, PictureHeight = 434;

    const float TraitsBoardHeight = 380, PowersBoardHeight = 760;

    readonly List<PF_TraitDisplay> traitDisplays = [];
    /// <summary>
    /// The order matters: UI_SetTab shows the entry whose index is the tab number, traits at 0 and
    /// powers at 1.
    /// </summary>
    readonly List<SceneObject> tabDisplays = [];
    SceneObject m_overlayContent = null!;
    ArtworkImage lawn = null!;
    RawImage korvuPicture = null!;
    UILocLabelTextMesh m_name = null!, m_rarityDisplayText = null!, m_buttonDisplayText = null!, tabSwitchText = null!;
    RectTransform boardArea = null!;
    Button m_retireButton = null!;
    PF_PowersUnlocked powersTab = null!;
    Action? m_onRetireAction;
    RT_KorvuRender3D? m_korvu3D;
    RenderTexture? m_renderTexture;
    SimpleKorvuItem? shownKorvu;
    int selectedTabIndex;

    public event Action<string, int>? OnKorvuNameChangedAction;

    public bool IsShowing => m_overlayContent.IsActiveSelf;

    public void Show(SimpleKorvuItem korvuItem, Action onRetireAction, LocID retireButtonText,
        bool infoButtonInteractable)
    {
        (shownKorvu, m_onRetireAction) = (korvuItem, onRetireAction);
        m_retireButton.IsInteractable = infoButtonInteractable;
        m_buttonDisplayText.Set(retireButtonText);
        m_name.SetTextDirectly(korvuItem.name);
        m_rarityDisplayText.Set(RarityStyle.GetNameTextId(korvuItem.localData.rarity));
        m_rarityDisplayText.TextColour = RarityStyle.GetColor(korvuItem.localData.rarity);
        // Pairs displays and categories by position, which works because AddParts creates one
        // display per entry of AttributeTraits.attributes.
        foreach (var (display, category) in traitDisplays.Zip(AttributeTraits.attributes))
            display.Setup(korvuItem.localData.GetUniqueTraitName(category), category);
        if (KorvuService.instance.GetFullKorvuItemFromInventory(korvuItem.korvuID) is { } ownedKorvu)
            powersTab.Setup(ownedKorvu, KorvUnlockData.PowersOf(ownedKorvu));
        // Resets the tab on each Show. This also brings back the lawn with the picture if the
        // powers were open last.
        UI_SetTab(0);
        m_overlayContent.SetActive(true);
        EventManager.Fire(this, new Au_ArmoryShowKorvuPanel());
        // Not awaited, so the texts appear at once and the model follows when its meshes are
        // ready.
        ShowModel(korvuItem).Forget();
    }

    public void Hide()
    {
        // Must be checked before the content is deactivated below. A call while the overlay is
        // already closed then plays no sound.
        if (IsShowing)
            EventManager.Fire(this, new Au_Out());
        // Makes a ShowModel that is still waiting give up, so that it cannot activate the model
        // after the overlay has closed.
        shownKorvu = null;
        m_overlayContent.SetActive(false);
        // The model is not a child of the overlay and has to be switched off separately. It is
        // kept for the next Show.
        m_korvu3D.NullIfDestroyed()?.Object.SetActive(false);
    }

    public void OnRetireButtonPressed()
    {
        // The second click of a double click must not retire the next Korvu.
        if (World.Pointer.IsDoubleClick)
            return;
        m_onRetireAction?.Invoke();
        EventManager.Fire(this, new Au_RetireKorvu());
    }

    /// <summary>Shows the traits (0) or the powers (1).</summary>
    public void UI_SetTab(int _tab)
    {
        selectedTabIndex = _tab;
        for (var i = 0; i < tabDisplays.Count; i++)
            tabDisplays[i].SetActive(i == selectedTabIndex);
        var showsTraits = selectedTabIndex == 0;
        var boardHeight = showsTraits ? TraitsBoardHeight : PowersBoardHeight;
        Vector2 bottomLeft = Vector2.Zero, bottomRight = new(1, 0);
        // Both anchors lie on the lower edge, so the negative top margin makes the board grow
        // upwards: 380 high for the traits, 760 for the powers.
        boardArea.SetAnchorsAndMargins(bottomLeft, bottomRight, top: -boardHeight);
        // The board with the powers would cover the lawn and the Korvu's picture, which is a child of the lawn.
        lawn.Object.SetActive(showsTraits);
        // The button names the tab it leads to, not the one on display.
        tabSwitchText.Set(showsTraits ? LocIDs.DeckBuilding_KavomariPowers : LocIDs.Collection_KavomariTraitsOld);
    }

    internal void AddParts()
    {
        m_overlayContent = Object.AddArea("Content").Object;
        RectTransform.Of(m_overlayContent).Fill();
        lawn = m_overlayContent.AddPainting(new Lawn(SpaceBelowKorvu: 42), "Lawn");
        lawn.IsRaycastTarget = false;
        lawn.Area.Place(anchor: new(0.5f, 0), position: new(0, TraitsBoardHeight + 20), size: new(700, PictureHeight),
            pivot: new(0.5f, 0));
        korvuPicture = lawn.Object.AddArea("Creature").Object.Add<RawImage>(
            static image => image.IsRaycastTarget = false);
        korvuPicture.Area.Place(
            anchor: new(0.5f, 0), position: new(0, 26), size: new(PictureWidth, PictureHeight), pivot: new(0.5f, 0));
        var board = m_overlayContent.AddFrame();
        boardArea = board.Area;
        var namePlate = board.Object.AddWoodBoard(Palette.Lacquer);
        namePlate.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -8, bottom: -46, right: -8, top: -40);
        m_name = namePlate.Object.AddText("", TextStyle.Title with { Size = 54 }, Engine.Text.TextAlignment.Left);
        m_name.Area.Fill(left: 36, bottom: 2, right: 330, top: 4);
        m_rarityDisplayText = namePlate.Object.AddLabel(0, TextStyle.Caption with { Size = 40 },
            Engine.Text.TextAlignment.Right);
        m_rarityDisplayText.Area.Fill(left: 380, bottom: 2, right: 110, top: 4);
        var renameButton = namePlate.Object.AddIconButton("pencil", Tone.Blue, AskForNewName);
        renameButton.Area.Place(
            anchor: new(1, 0.5f), position: new(-14, 0), size: new(74, 82), pivot: new(1, 0.5f));

        var traits = board.Object.AddArea("Traits");
        traits.Fill(left: 34, bottom: 100, right: 34, top: 54);
        for (var i = 0; i < AttributeTraits.attributes.Count; i++)
        {
            // Fills two columns row by row. For i = 3, i % 2 = 1 picks the right half (anchors 0.5
            // to 1) and i / 2 = 1 the second row, which spans 74 to 144 below the top.
            var trait = PF_TraitDisplay.AddTo(traits.Object);
            trait.Area.SetAnchorsAndMargins(new(i % 2 * 0.5f, 1), new(i % 2 * 0.5f + 0.5f, 1),
                left: 8, bottom: -70 - i / 2 * 74, right: 16, top: i / 2 * 74);
            traitDisplays.Add(trait);
        }
        var powers = board.Object.AddArea("Powers");
        powers.Fill(left: 28, bottom: 112, right: 28, top: 52);
        powersTab = PF_PowersUnlocked.AddTo(powers.Object);
        tabDisplays.AddRange([traits.Object, powers.Object]);

        // 1 - selectedTabIndex turns 0 into 1 and 1 into 0, so it works for exactly two tabs.
        var tabSwitch = board.Object.AddButton(LocIDs.DeckBuilding_KavomariPowers, Tone.Blue,
            () => UI_SetTab(1 - selectedTabIndex));
        // Otherwise a double click would switch to the other tab and straight back.
        tabSwitch.DoubleClickCountsOnce = true;
        tabSwitch.Area.SetAnchorsAndMargins(Vector2.Zero, new(0.5f, 0), left: 40, bottom: 18, right: 10, top: -96);
        // The button brings its own label. It is looked up here so that UI_SetTab can change the
        // text later.
        tabSwitchText = tabSwitch.Object.GetInChildren<UILocLabelTextMesh>(includeInactive: true)!;
        m_retireButton = board.Object.AddButton(LocIDs.Armory_Retire, Tone.Plum, OnRetireButtonPressed);
        m_retireButton.Area.SetAnchorsAndMargins(new(0.5f, 0), new(1, 0), left: 10, bottom: 18, right: 40, top: -96);
        m_buttonDisplayText = m_retireButton.Object.GetInChildren<UILocLabelTextMesh>(includeInactive: true)!;
        // Starts closed, so IsShowing is false until the first Show.
        m_overlayContent.SetActive(false);
    }

    protected override void OnDestroy() => m_renderTexture?.Dispose();

    async Task ShowModel(SimpleKorvuItem korvu)
    {
        await TraitMeshes.PrepareFor(korvu.localData);
        // During the await the overlay may have been destroyed, closed or given another Korvu.
        // Only the request for the Korvu now on show may touch the shared model.
        if (!this.IsAlive() || shownKorvu != korvu)
            return;
        // Runs on first use, and again if the model has been destroyed since.
        if (!m_korvu3D.IsAlive())
        {
            korvuPicture.Texture = m_renderTexture = new RenderTexture("Chosen creature", PictureWidth, PictureHeight)
            {
                HasMipmaps = false, IsRedrawnRoundRobin = true, MatchesSizeOnScreen = true,
            };
            m_korvu3D = KorvuWithCamera.Template.Instantiate<RT_KorvuRender3D>();
            m_korvu3D.Object.LocalPosition = new(k_korvu3DOffset, 0, 0);
            m_korvu3D.Object.KeepAcrossScenes();
            (m_korvu3D.renderCamera.FieldOfView, m_korvu3D.renderCamera.Object.LocalPosition) =
                (24.5f, new(0, 1.75f, -7.1f));
        }
        m_korvu3D.Object.SetActive(true);
        m_korvu3D.SetupKorvuRender(m_renderTexture!, korvu.localData);
        m_korvu3D.korvuBuilderController.controller.ScaleToHeight(height: 2.72f, maxScale: 1.5f);
    }

    /// <summary>
    /// Offers the current name as the placeholder and passes MaxNameLength to the popup. The result
    /// is only reported: m_name keeps its text until Show sets it again.
    /// </summary>
    void AskForNewName() => Service.Get<UIPanelService>().GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput)
        .Show(LocIDs.DeckBuilding_EnterKavomariName,
            name => OnKorvuNameChangedAction?.Invoke(name, shownKorvu!.korvuID),
            PlayfabKorvuNameData.MaxNameLength, placeholderText: shownKorvu!.name).Forget();
}
