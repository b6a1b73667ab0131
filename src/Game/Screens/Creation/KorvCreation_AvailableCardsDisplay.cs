/*
 * Lets the player browse, craft and dismantle the cards that fit a new Korvu with the discipline
 * being considered. ShowDisplay stores the Korvu with that discipline and then sets the owned
 * filter; filter changes arrive in OnCardFiltersChanged, which adds the Korvu as a further filter
 * and refreshes the cards. The object is hidden rather than destroyed on closing, so ShowDisplay
 * has to refresh what may have changed since the last time. GetUsableCards applies the same two
 * filters without any UI.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Armoury;
using Korvu.Game.Screens.Decks;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>Shows which of the player's cards a new Korvu could use with a certain discipline.</summary>
public sealed class KorvCreation_AvailableCardsDisplay : Component
{
    Armory_CardDisplayManager m_cardDisplayManager = null!;
    DeckBuilding_CardFilterManager m_cardFilterManager = null!;
    UILocLabelTextMesh essenceText = null!;
    SimpleKorvuItem unlockItem = null!;

    internal static KorvCreation_AvailableCardsDisplay AddTo(SceneObject screen, Action onClose)
    {
        var area = screen.AddArea("Cards");
        area.Fill();
        return area.Object.Add<KorvCreation_AvailableCardsDisplay>(display => display.AddParts(onClose));
    }

    /// <summary>
    /// Starts from the whole catalogue and keeps the cards that pass both filters. The owned filter
    /// needs no object, hence the null. The discipline page counts the result to decide whether to
    /// offer this display.
    /// </summary>
    public static List<FullInventoryCard> GetUsableCards(KorvUnlockData creature, int discipline) =>
        DeckBuilding_SortingManager.FilterCards(
            CardService.instance.GetCatalogCardsAsInventoryCards(),
            new()
            {
                [CardFilterType.SpecifiedKorvuDisciplineAndTraits] = WithDiscipline(creature, discipline),
                [CardFilterType.Owned] = null,
            });

    public void ShowDisplay(int discipline, KorvUnlockData creature)
    {
        // Must be set before the filters are touched, because OnCardFiltersChanged passes it on as
        // the filter object.
        unlockItem = WithDiscipline(creature, discipline);
        essenceText.SetTextDirectly(LocManager.FormatNumber(ServerService.User.Currency.Essence));
        Object.SetActive(true);
        m_cardDisplayManager.OnParentPanelShowCalled();
        m_cardFilterManager.OnParentPanelShowCalled();
        m_cardFilterManager.UpdateCardFilter(CardFilterType.Owned, filterObject: null, updateUI: true);
        EventManager.Fire(this, new Au_In());
    }

    public void Hide()
    {
        Object.SetActive(false);
        EventManager.Fire(this, new Au_Out());
    }

    protected override void Update() => m_cardDisplayManager.HandlePointer();

    /// <summary>
    /// The filter reads the discipline from the Korvu item, but the player has not confirmed one
    /// yet, so the considered id is written to the item here. The Korvu must already be in the
    /// inventory.
    /// </summary>
    static SimpleKorvuItem WithDiscipline(KorvUnlockData unlockData, int disciplineId)
    {
        var korvu = KorvuService.instance.GetSimpleKorvuItemFromInventory(unlockData.unlockedKorvuID)!;
        korvu.disciplineID = disciplineId;
        return korvu;
    }

    void OnCardFiltersChanged(Dictionary<CardFilterType, object?> filters)
    {
        // While a card set is being filtered, the Korvu filter is not applied again. Otherwise it
        // is renewed with the current unlockItem, which may differ from the one of the previous
        // opening.
        if (!filters.ContainsKey(CardFilterType.CardSet))
            m_cardFilterManager.UpdateCardFilter(CardFilterType.SpecifiedKorvuDisciplineAndTraits,
                unlockItem, updateUI: false);
        m_cardDisplayManager.UpdateAndRefreshCards(filters, m_cardFilterManager.CurrentSortType);
    }

    async Task CraftOrDismantle(CardIDData card, int countChange)
    {
        await ServerCall.Try(() => CardService.instance.CraftOrBurnCards([card], [countChange]));
        if (!this.IsAlive())
            return;
        // The current filters and sort type are passed again, so the player keeps the same view
        // with new card counts.
        m_cardDisplayManager.ReloadCurrentPage(m_cardFilterManager.CurrentFilters, m_cardFilterManager.CurrentSortType);
        m_cardDisplayManager.m_armoryCardInfoOverlay.Hide();
    }

    void AddParts(Action onClose)
    {
        Object.Add<FocusScope>();
        var background = SmithyBackground.AddTo(Object);
        essenceText = Object.AddBalance(Skia.DrawEssence);
        essenceText.Object.Parent!.Get<RectTransform>()!.Place(Vector2.One, new(-28, -28), new(250, 82));
        var cardArea = Object.AddArea("Rack");
        cardArea.Fill(left: 10, bottom: 226, right: SmithyBackground.FireplaceWidth, top: 140);
        m_cardDisplayManager = cardArea.Object.Add<Armory_CardDisplayManager>(static manager => manager.AddParts());
        var filterArea = Object.AddArea("Filters");
        // Anchored to the bottom edge, the board reaches from 20 to 210. The card area above
        // starts at 226, which leaves a gap of 16.
        filterArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 10, bottom: 20,
            right: SmithyBackground.FireplaceWidth, top: -210);
        m_cardFilterManager = filterArea.Object.AddTwoLineFilterBoard();
        m_cardFilterManager.OnCardFiltersChanged += OnCardFiltersChanged;
        // The overlay receives the background and the essence label, so both have to be created
        // before it.
        m_cardDisplayManager.m_armoryCardInfoOverlay =
            Armory_CardCraftingOverlay.AddTo(Object, background, essenceText);
        m_cardDisplayManager.CardCraftingAction += (card, countChange) => CraftOrDismantle(card, countChange).Forget();
        var backButton = Object.AddIconButton("return-arrow", Tone.Plum, onClose).WithShortcut(Key.Escape);
        backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
    }
}
