using Korvu.Audio;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Popups;
using Quorvell.Events;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Shows the selected creature on a lawn, above a board with its traits. The board can also show the creature's
/// powers.
/// </summary>
public sealed class Kavomari_KorvuInfoOverlay : Component
{
    const int k_korvu3DOffset = -15;

    // The picture is wide enough for creatures with wings.
    const int PictureWidth = 660, PictureHeight = 434;

    const float TraitsBoardHeight = 380, PowersBoardHeight = 760;

    readonly List<PF_TraitDisplay> traitDisplays = [];
    readonly List<SceneObject> tabDisplays = [];
    SceneObject m_overlayContent = null!;
    Painting lawn = null!;
    RawImage picture = null!;
    UILocLabelTextMesh m_name = null!, m_rarityDisplayText = null!, m_buttonDisplayText = null!, tabSwitchText = null!;
    RectTransform boardArea = null!;
    Button m_retireButton = null!;
    PF_PowersUnlocked powersTab = null!;
    Action? m_onRetireAction;
    RT_KorvuRender3D? m_korvu3D;
    RenderTexture? m_renderTexture;
    SimpleKorvuItem? shownCreature;
    int selectedTab;

    public event Action<string, int>? OnKorvuNameChangedAction;

    public bool IsShowing => m_overlayContent.IsActiveSelf;

    public void Show(SimpleKorvuItem korvuItem, Action onRetireAction, LocID retireButtonText,
        bool infoButtonInteractable)
    {
        (shownCreature, m_onRetireAction) = (korvuItem, onRetireAction);
        m_retireButton.IsInteractable = infoButtonInteractable;
        m_buttonDisplayText.Set(retireButtonText);
        m_name.SetTextDirectly(korvuItem.name);
        m_rarityDisplayText.Set(RarityStyle.NameOf(korvuItem.localData.rarity));
        m_rarityDisplayText.TextColour = RarityStyle.ColorOf(korvuItem.localData.rarity);
        foreach (var (display, category) in traitDisplays.Zip(AttributeTraits.attributes))
            display.Setup(korvuItem.localData.GetUniqueTraitName(category), category);
        if (KorvuService.instance.GetFullKorvuItemFromInventory(korvuItem.korvuID) is { } ownedCreature)
            powersTab.Setup(ownedCreature, KorvUnlockData.PowersOf(ownedCreature));
        UI_SetTab(0);
        m_overlayContent.SetActive(true);
        EventManager.Fire(this, new Au_ArmoryShowKorvuPanel());
        ShowModel(korvuItem).Forget();
    }

    public void Hide()
    {
        if (IsShowing)
            EventManager.Fire(this, new Au_Out());
        shownCreature = null;
        m_overlayContent.SetActive(false);
        m_korvu3D.NullIfDestroyed()?.Object.SetActive(false);
    }

    public void OnRetireButtonPressed()
    {
        // After the first press, the next creature is selected. A double click must not remove that one, too.
        if (World.Pointer.IsDoubleClick)
            return;
        m_onRetireAction?.Invoke();
        EventManager.Fire(this, new Au_RetireKorvu());
    }

    /// <summary>Shows the traits (0) or the powers (1).</summary>
    public void UI_SetTab(int _tab)
    {
        selectedTab = _tab;
        for (var i = 0; i < tabDisplays.Count; i++)
            tabDisplays[i].SetActive(i == selectedTab);
        var showsTraits = selectedTab == 0;
        boardArea.FillPart(Vector2.Zero, new(1, 0), 0, 0, 0, showsTraits ? -TraitsBoardHeight : -PowersBoardHeight);
        // The board with the powers would cover the creature.
        lawn.Object.SetActive(showsTraits);
        tabSwitchText.Set(showsTraits ? LocIDs.DeckBuilding_KavomariPowers : LocIDs.Collection_KavomariTraitsOld);
    }

    internal void AddParts()
    {
        m_overlayContent = Object.AddArea("Content").Object;
        RectTransform.Of(m_overlayContent).Fill();
        lawn = m_overlayContent.AddPainting(new Lawn(42), "Lawn");
        lawn.IsRaycastTarget = false;
        lawn.Area.Place(new(0.5f, 0), new(0, TraitsBoardHeight + 20), new(700, PictureHeight), new(0.5f, 0));
        picture = lawn.Object.AddArea("Creature").Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
        picture.Area.Place(new(0.5f, 0), new(0, 26), new(PictureWidth, PictureHeight), new(0.5f, 0));
        var board = m_overlayContent.AddFrame();
        boardArea = board.Area;
        var namePlate = board.Object.AddBoard(Palette.Lacquer);
        namePlate.Area.FillPart(new(0, 1), Vector2.One, -8, -46, -8, -40);
        m_name = namePlate.Object.AddText("", TextStyle.Title with { Size = 54 }, Engine.Text.TextAlignment.Left);
        m_name.Area.Fill(36, 2, 330, 4);
        m_rarityDisplayText = namePlate.Object.AddLabel(0, TextStyle.Caption with { Size = 40 },
            Engine.Text.TextAlignment.Right);
        m_rarityDisplayText.Area.Fill(380, 2, 110, 4);
        var renameButton = namePlate.Object.AddIconButton("pencil", Tone.Blue, AskForName);
        renameButton.Area.Place(new(1, 0.5f), new(-14, 0), new(74, 82), new(1, 0.5f));

        var traits = board.Object.AddArea("Traits");
        traits.Fill(34, 100, 34, 54);
        for (var i = 0; i < AttributeTraits.attributes.Count; i++)
        {
            var trait = PF_TraitDisplay.AddTo(traits.Object);
            trait.Area.FillPart(new(i % 2 * 0.5f, 1), new(i % 2 * 0.5f + 0.5f, 1), 8, -70 - i / 2 * 74, 16, i / 2 * 74);
            traitDisplays.Add(trait);
        }
        var powers = board.Object.AddArea("Powers");
        powers.Fill(28, 112, 28, 52);
        powersTab = PF_PowersUnlocked.AddTo(powers.Object);
        tabDisplays.AddRange([traits.Object, powers.Object]);

        var tabSwitch = board.Object.AddButton(LocIDs.DeckBuilding_KavomariPowers, Tone.Blue,
            () => UI_SetTab(1 - selectedTab));
        tabSwitch.IsToggle = true;
        tabSwitch.Area.FillPart(Vector2.Zero, new(0.5f, 0), 40, 18, 10, -96);
        tabSwitchText = tabSwitch.Object.GetInChildren<UILocLabelTextMesh>(true)!;
        m_retireButton = board.Object.AddButton(LocIDs.Armory_Retire, Tone.Plum, OnRetireButtonPressed);
        m_retireButton.Area.FillPart(new(0.5f, 0), new(1, 0), 10, 18, 40, -96);
        m_buttonDisplayText = m_retireButton.Object.GetInChildren<UILocLabelTextMesh>(true)!;
        m_overlayContent.SetActive(false);
    }

    protected override void OnDestroy() => m_renderTexture?.Dispose();

    async Task ShowModel(SimpleKorvuItem korvu)
    {
        await TraitMeshes.CreateAll(korvu.localData);
        if (!this.IsAlive() || shownCreature != korvu)
            return;
        if (!m_korvu3D.IsAlive())
        {
            picture.Texture = m_renderTexture = new RenderTexture("Chosen creature", PictureWidth, PictureHeight)
            {
                HasMipmaps = false, IsAnimated = true,
            };
            m_korvu3D = KorvuRenderRig.Template.Instantiate<RT_KorvuRender3D>();
            m_korvu3D.Object.LocalPosition = new(k_korvu3DOffset, 0, 0);
            m_korvu3D.Object.KeepAcrossScenes();
            // The camera shows the creature from its hat to its paws.
            (m_korvu3D.renderCamera.FieldOfView, m_korvu3D.renderCamera.Object.LocalPosition) =
                (24.5f, new(0, 1.75f, -7.1f));
        }
        m_korvu3D.Object.SetActive(true);
        m_korvu3D.SetupKorvuRender(m_renderTexture!, korvu.localData);
        // Scales the creature down if its hat would cover the player's money at the top of the screen.
        m_korvu3D.korvuBuilderController.controller.FitInto(2.72f, maxScale: 1.5f);
    }

    void AskForName() => Service.Get<UIPanelService>().GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput)
        .Show(LocIDs.DeckBuilding_EnterKavomariName,
            name => OnKorvuNameChangedAction?.Invoke(name, shownCreature!.korvuID),
            PlayfabKorvuNameData.MaxNameLength, currentText: shownCreature!.name).Forget();
}
