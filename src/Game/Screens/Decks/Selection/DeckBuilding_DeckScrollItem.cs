using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// A slot for a deck in the deck selection, where each creature has a boat with three slots. An empty slot has a button
/// for a new deck.
/// </summary>
public sealed class DeckBuilding_DeckScrollItem : Component
{
    SceneObject m_highlight = null!, emptySlotOutline = null!, newDeckButton = null!, back = null!;
    DeckBuilding_2DDeck deckSetup = null!;
    Deck? m_deck;
    Action<Deck?>? m_onTapAction;

    /// <summary>Null if the slot is empty.</summary>
    public Deck? Deck => m_deck;

    /// <param name="background">The parent of the parts that the boat's hull covers.</param>
    /// <param name="front">The parent of the parts that are drawn over the hull.</param>
    internal static DeckBuilding_DeckScrollItem AddTo(SceneObject background, SceneObject front) =>
        front.Add<DeckBuilding_DeckScrollItem>(slot =>
        {
            var highlight = background.AddCustomPainting(DeckSelectionPainter.PaintDeckHighlight, 40, "Highlight");
            highlight.Area.Fill(-10, 90, -10, 10);
            (slot.back, slot.m_highlight) = (background, highlight.Object);
            var outline = background.AddCustomPainting(DeckSelectionPainter.PaintEmptySlot, 10, "Free");
            outline.Area.Fill(70, 96, 70, 70);
            slot.emptySlotOutline = outline.Object;
            slot.deckSetup = DeckBuilding_2DDeck.AddTo(background, front);

            front.Add<Image>(static image => image.Color = Color.Clear);
            front.Add<Button>(button => button.OnClick += slot.OnTap);
            var plusButton = front.AddIconButton("health-normal", Tone.Green, slot.OnTap);
            plusButton.Area.Place(new(0.5f), new(0, 52), new(112, 118), new(0.5f));
            slot.newDeckButton = plusButton.Object;
        });

    internal void SetShown(bool isShown)
    {
        Object.SetActive(isShown);
        back.SetActive(isShown);
    }

    public void Refresh(Deck? deck, Action<Deck?>? onTapAction)
    {
        (m_deck, m_onTapAction) = (deck, onTapAction);
        m_highlight.SetActive(deck is not null && CardService.instance.CurrentPlayerDeck?.id == deck.id);
        deckSetup.SetupDeck(deck);
        emptySlotOutline.SetActive(!deckSetup.IsShown);
        newDeckButton.SetActive(!deckSetup.IsShown);
    }

    public void OnTap()
    {
        m_onTapAction?.Invoke(m_deck);
        EventManager.Fire(this, new Au_DeckSelect());
    }
}
