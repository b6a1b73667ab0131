/*
 * Builds and runs the overlay that enlarges one tile of the deck builder, with buttons to put the
 * card or power into the deck or take it out. AddTo creates the whole hierarchy once through
 * AddParts and leaves the content switched off. Show then stores the caller's three callbacks,
 * fills either the card or the power view and switches the content on. The equip, unequip and
 * close buttons go through Hide, which hides the content at once and lets FinishHiding run the
 * hide callback a moment later. Changes to the deck are left to the callbacks.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Collection;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>Shows an enlarged card or power in the deck builder.</summary>
public sealed class DeckBuilding_InfoOverlay : Component
{
    const float SecondsIgnoringClicks = 0.1f;
    const int MaxShownTraits = 3;

    SceneObject m_overlayContent = null!, deckFullNote = null!;
    DeckBuilding_Card m_infoCard = null!;
    DeckBuilding_KorvuPower m_infoKorvuPower = null!;
    Button m_equipButton = null!, m_unequipButton = null!;
    Action? m_onHideAction, m_onEquipAction, m_onUnequipAction;
    bool m_isShowing;

    /// <summary>
    /// Stays true for a moment after <see cref="Hide"/>, so that the cards behind ignore the closing click.
    /// </summary>
    public bool IsShowing => m_isShowing;

    static int MaxDeckSize => GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;

    /// <summary>
    /// The component sits on the "Info" area and its visible parts in a child of it. Hide switches
    /// off only that child, so the component itself stays active while its routine waits.
    /// </summary>
    internal static DeckBuilding_InfoOverlay AddTo(SceneObject parent)
    {
        var root = parent.AddArea("Info");
        root.Fill();
        return root.Object.Add<DeckBuilding_InfoOverlay>(static overlay => overlay.AddParts());
    }

    /// <summary>
    /// Accepts a card tile, a card banner or a power tile. Null, another kind of tile, or a card
    /// tile without card data ends the method before the content is switched on, with the callbacks
    /// already replaced and IsShowing false. The deck may be null; a card then has both buttons
    /// disabled.
    /// </summary>
    public void Show(DeckBuilding_CardBase? selectedUICard, Deck? currentDeck, Action? onHideAction,
        Action? onEquipAction, Action? onUnequipAction)
    {
        m_isShowing = false;
        (m_onHideAction, m_onEquipAction, m_onUnequipAction) = (onHideAction, onEquipAction, onUnequipAction);
        switch (selectedUICard)
        {
            case DeckBuilding_Card or DeckBuilding_CardBanner when selectedUICard.UICardData is { } cardData:
                ShowCard(selectedUICard, cardData, currentDeck);
                break;
            case DeckBuilding_KorvuPower power:
                // Unlike the tiles in the grid, this one gets the id of the deck's Korvu, so it
                // also lists the traits that grant the power.
                m_infoKorvuPower.Refresh(power.KorvuPowerData, isSelected: false, currentDeck?.kavomariID ?? -1);
                // A power is exchanged for another, not taken out: the equip button is off for the
                // power that the deck already has, and the unequip button is off for all powers.
                m_equipButton.IsInteractable =
                    power.KorvuPowerData.playfabData.korvuPowerID != currentDeck?.kavomariPower;
                m_unequipButton.IsInteractable = false;
                break;
            default:
                return;
        }
        m_overlayContent.SetActive(true);
        m_infoCard.Object.SetActive(selectedUICard is not DeckBuilding_KorvuPower);
        // The parent of the power tile also holds the row of traits, so switching the parent shows
        // or hides both together.
        m_infoKorvuPower.Object.Parent!.SetActive(selectedUICard is DeckBuilding_KorvuPower);
        // Without a deck, the comparison with null gives false and the note stays hidden.
        deckFullNote.SetActive(
            selectedUICard is not DeckBuilding_KorvuPower && currentDeck?.GetNumCards() >= MaxDeckSize);
        m_isShowing = true;
    }

    public void Hide()
    {
        m_overlayContent.SetActive(false);
        StartRoutine(FinishHiding());
    }

    /// <summary>
    /// The equip callback runs within this call, whereas the hide callback follows from
    /// FinishHiding about 0.1 seconds later. A caller therefore gets them in that order.
    /// </summary>
    public void OnEquipButtonPressed()
    {
        Hide();
        m_onEquipAction?.Invoke();
        EventManager.Fire(this, new Au_DeckBuilding_EquipCard());
    }

    public void OnUnequipButtonPressed()
    {
        Hide();
        m_onUnequipAction?.Invoke();
        EventManager.Fire(this, new Au_DeckBuilding_UnEquipCard());
    }

    /// <summary>
    /// Three limits must leave room: the size of the deck, the copies allowed for the card's id,
    /// and the copies that the player owns. With maxCopies at 2 and a single owned copy already in
    /// the deck, the second check passes (1 &lt; 2) but the third fails (1 &lt; 1).
    /// </summary>
    public bool IsCardEquipable(Deck currentDeck, DeckEntry? currentDeckEntry, Card selectedCard,
        DeckBuilding_CardBase selectedUICard) =>
        currentDeck.GetNumCards() < MaxDeckSize
        && currentDeck.GetNumCardsOfID(selectedCard.currentId.id) < selectedCard.maxCopies
        && (currentDeckEntry is null || currentDeckEntry.amount < selectedUICard.NumOwned);

    /// <summary>
    /// Closes the overlay without the delay and without the hide callback, so that it isn't still
    /// open when its object is enabled again.
    /// </summary>
    protected override void OnDisable()
    {
        m_overlayContent.SetActive(false);
        m_isShowing = false;
    }

    void ShowCard(DeckBuilding_CardBase tile, UI_CardData cardData, Deck? deck)
    {
        m_infoCard.Refresh(cardData, tile.AmountToShow, tile.NumOwned);
        m_infoCard.RefreshTraitDisplay(cardData);
        EventManager.Fire(this, new Au_ShowDeckBuildCard());
        // The entry is found by the whole currentId, while the limit on copies in IsCardEquipable
        // counts by the id inside it.
        var entry = deck?.cards.Find(entry => entry.id == cardData.Card.currentId);
        m_equipButton.IsInteractable = deck is not null && IsCardEquipable(deck, entry, cardData.Card, tile);
        m_unequipButton.IsInteractable = entry is not null;
    }

    /// <summary>
    /// The hide callback runs while IsShowing is still true, so code called from it still sees the
    /// overlay as showing.
    /// </summary>
    IEnumerator FinishHiding()
    {
        yield return Wait.Seconds(SecondsIgnoringClicks);
        m_onHideAction?.Invoke();
        m_isShowing = false;
    }

    /// <summary>
    /// Sets the fields that Show, Hide and OnDisable use without null checks, so it has to run
    /// before any of them.
    /// </summary>
    void AddParts()
    {
        var content = Object.AddArea("Content");
        content.Fill();
        m_overlayContent = content.Object;
        content.Object.AddScrim();

        var card = CardTemplates.MenuCard(CardQuality.High).Instantiate<CardRenderUI>(content.Object);
        var cardSize = RectTransform.Of(card.Object).SizeDelta;
        RectTransform.Of(card.Object).Place(new(0.5f), new(0, 34), cardSize, pivot: new(0.5f));
        card.Object.LocalScale = new(1.3f);
        m_infoCard = card.Object.Add<DeckBuilding_Card>(infoCard =>
        {
            infoCard.cardRenderUI = card;
            infoCard.traitDisplay = PF_TraitDisplay.AddTo(card.Object, scale: 0.82f);
            infoCard.traitDisplay.Area.Place(new(0.5f, 1), new(0, 16), new(340, 66), pivot: new(0.5f, 0));
        });

        var powerArea = content.Object.AddArea("Power");
        powerArea.Place(new(0.5f), new(0, 80), DeckBuilding_KorvuPower.Size, pivot: new(0.5f));
        powerArea.Object.LocalScale = new(1.27f);
        var tileArea = powerArea.Object.AddArea("Tile");
        tileArea.Fill();
        m_infoKorvuPower = DeckBuilding_KorvuPower.AddTo(tileArea.Object);
        var traitRow = powerArea.Object.AddArea("Traits");
        traitRow.Place(new(0.5f, 0), new(0, -14), new(1100, 66), pivot: new(0.5f, 1));
        traitRow.Object.LocalScale = new(0.55f);
        traitRow.Object.Add<StackLayout>(
            static layout => (layout.IsRow, layout.Alignment, layout.Spacing) = (true, new(0.5f), new(16)));
        // Three displays of 340 and two gaps of 16 take 1052 units, which fits the row's width of
        // 1100. Raising MaxShownTraits needs a wider row.
        m_infoKorvuPower.traitDisplays = [.. Enumerable.Range(0, MaxShownTraits).Select(_ =>
        {
            var traitDisplay = PF_TraitDisplay.AddTo(traitRow.Object);
            traitDisplay.Area.SizeDelta = new(340, 66);
            return traitDisplay;
        })];

        m_unequipButton = content.Object.AddButton(LocIDs.DeckBuilding_Unequip, Tone.Plum, OnUnequipButtonPressed);
        m_unequipButton.Area.Place(new(0.5f, 0), new(-200, 60), new(360, Theme.ButtonHeight), pivot: new(0.5f, 0));
        m_equipButton = content.Object.AddButton(LocIDs.DeckBuilding_Equip, Tone.Green, OnEquipButtonPressed)
            .WithShortcut(Key.Enter);
        m_equipButton.Area.Place(new(0.5f, 0), new(200, 60), new(360, Theme.ButtonHeight), pivot: new(0.5f, 0));
        var deckFullPaper = content.Object.AddPaper();
        deckFullPaper.Area.Place(new(0.5f), new(640, -40), new(440, 190), pivot: new(0.5f));
        deckFullPaper.Object.AddLabel(LocIDs.DeckBuilding_DeckFull, TextStyle.Body).Area.Fill(28, 18, 28, 18);
        deckFullNote = deckFullPaper.Object;
        var closeButton = content.Object.AddCloseButton(Hide);
        closeButton.Area.Place(new(0.5f), new(370, 420), closeButton.Area.SizeDelta, pivot: new(0.5f));
        content.Object.SetActive(false);
    }
}
