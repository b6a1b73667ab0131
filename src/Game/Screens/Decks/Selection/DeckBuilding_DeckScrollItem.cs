/*
 * A tappable slot that shows either a deck or an outline with a plus button. Its parts are spread
 * over two objects, so that the hull can be drawn between the back and the front. AddTo builds
 * them once, and Refresh then assigns a deck and a tap handler each time the list is displayed.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>A slot for a deck. The deck selection shows a boat for each Korvu, with three slots.</summary>
public sealed class DeckBuilding_DeckScrollItem : Component
{
    SceneObject m_highlight = null!, emptySlotOutline = null!, newDeckButton = null!, back = null!;
    DeckBuilding_2DDeck deckSetup = null!;
    Deck? m_deck;
    Action<Deck?>? m_onTapAction;

    public Deck? Deck => m_deck;

    /// <param name="back">The part of this slot that is behind the hull of the boat.</param>
    /// <param name="front">The part of this slot that is in front of the hull.</param>
    internal static DeckBuilding_DeckScrollItem AddTo(SceneObject back, SceneObject front) =>
        front.Add<DeckBuilding_DeckScrollItem>(slot =>
        {
            var highlight = back.AddCustomPainting(
                DeckSelectionPainter.PaintCurrentDeckHighlight, overhang: 40, "Highlight");
            highlight.Area.Fill(left: -10, bottom: 90, right: -10, top: 10);
            (slot.back, slot.m_highlight) = (back, highlight.Object);
            var outline = back.AddCustomPainting(DeckSelectionPainter.PaintEmptySlot, overhang: 10, "Free");
            outline.Area.Fill(left: 70, bottom: 96, right: 70, top: 70);
            slot.emptySlotOutline = outline.Object;
            slot.deckSetup = DeckBuilding_2DDeck.AddTo(back, front);

            // The clear image gives the button a surface, so that a tap anywhere on the slot
            // counts.
            front.Add<Image>(static tapArea => tapArea.Color = Color.Clear);
            front.Add<Button>(button => button.OnClick += slot.OnTap);
            var plusButton = front.AddIconButton("health-normal", Tone.Green, slot.OnTap);
            plusButton.Area.Place(anchor: new(0.5f), position: new(0, 52), size: new(112, 118), pivot: new(0.5f));
            slot.newDeckButton = plusButton.Object;
        });

    /// <summary>
    /// The component sits on the front object, so the back has to be switched separately.
    /// </summary>
    internal void SetShown(bool isShown)
    {
        Object.SetActive(isShown);
        back.SetActive(isShown);
    }

    public void Refresh(Deck? deck, Action<Deck?>? onTapAction)
    {
        (m_deck, m_onTapAction) = (deck, onTapAction);
        // Compares ids, so another object for the same deck is highlighted too.
        m_highlight.SetActive(deck is not null && CardService.instance.CurrentPlayerDeck?.id == deck.id);
        deckSetup.SetupDeck(deck);
        // Must come after SetupDeck, which updates IsShown. A deck with a single entry also looks
        // free here, but a tap still passes that deck to the handler.
        emptySlotOutline.SetActive(!deckSetup.IsShown);
        newDeckButton.SetActive(!deckSetup.IsShown);
    }

    /// <summary>
    /// Serves both the whole slot and the plus button. A free slot passes null, and the event is
    /// fired even without a handler.
    /// </summary>
    public void OnTap()
    {
        m_onTapAction?.Invoke(m_deck);
        EventManager.Fire(this, new Au_DeckSelect());
    }
}
