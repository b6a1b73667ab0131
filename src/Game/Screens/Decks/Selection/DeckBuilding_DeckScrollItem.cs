using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>A place for a deck. An empty place has a button for a new deck.</summary>
public sealed class DeckBuilding_DeckScrollItem : Component
{
    SceneObject m_highlight = null!, emptyPlace = null!, back = null!;
    DeckBuilding_2DDeck deckSetup = null!;
    Deck? m_deck;
    Action<Deck?>? m_onTapAction;

    /// <summary>Null for an empty place.</summary>
    public Deck? Deck => m_deck;

    /// <param name="background">The parent for the parts behind the side of the boat.</param>
    /// <param name="front">The parent for the parts in front of the side of the boat.</param>
    internal static DeckBuilding_DeckScrollItem AddTo(SceneObject background, SceneObject front) =>
        front.Add<DeckBuilding_DeckScrollItem>(slot =>
        {
            var light = background.AddDrawing(Boats.PaintLight, 40, "Highlight");
            light.Area.Fill(-10, 90, -10, 10);
            (slot.back, slot.m_highlight) = (background, light.Object);
            var place = background.AddDrawing(Boats.PaintFreePlace, 10, "Free");
            place.Area.Fill(70, 96, 70, 70);
            slot.emptyPlace = place.Object;
            slot.deckSetup = DeckBuilding_2DDeck.AddTo(background, front);

            front.Add<Image>(static image => image.Color = Color.Clear);
            front.Add<Button>(button => button.OnClick += slot.OnTap);
            var newDeckButton = front.AddIconButton("health-normal", Tone.Green, slot.OnTap);
            newDeckButton.Area.At(new(0.5f), new(0, 52), new(112, 118), new(0.5f));
            slot.newDeckButtonObject = newDeckButton.Object;
        });

    SceneObject newDeckButtonObject = null!;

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
        emptyPlace.SetActive(!deckSetup.IsShown);
        newDeckButtonObject.SetActive(!deckSetup.IsShown);
    }

    public void OnTap()
    {
        m_onTapAction?.Invoke(m_deck);
        EventManager.Fire(this, new Au_DeckSelect());
    }
}
