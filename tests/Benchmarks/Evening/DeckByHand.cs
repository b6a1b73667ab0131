/*
 * Builds a deck through the deck screens with drags and taps. Build opens an empty place, drags
 * cards into the list until the deck is full, saves it, waits until the new deck appears among the
 * player's decks, and then selects it from the main menu. CanTake decides which cards can be
 * dragged, and ScrollDown brings others into view when there are none.
 */
using Korvu.Engine.Text;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.UI;
using Korvu.Records.Content;

namespace Korvu.Benchmarks.Evening;

/// <summary>Builds a new deck card by card, saves it and selects it for the next match.</summary>
/// <param name="goHome">Returns to the main menu, through every popup on the way.</param>
sealed class DeckByHand(World world, Hands hands, Action goHome)
{
    /// <summary>
    /// Limits two loops: the passes that fill the deck, scrolling included, and the rests while the
    /// saved deck is awaited.
    /// </summary>
    const int MostDrags = 400;

    /// <summary>Returns the deck that was built.</summary>
    public Deck Build()
    {
        // The ids from before the start; the new deck is later recognised as the one whose id is
        // missing here.
        var known = CardService.instance.userDecks.ConvertAll(static deck => deck.id);
        Tap(Service.Get<UIPanelService>().GetPanel<PNL_NavBar>().GetDecksButton());
        Tap(world.FindAll<DeckBuilding_DeckScrollItem>().First(static place => place.Deck is null));
        var list = world.FindAll<DeckBuilding_DeckCreationCardSelectionManager>().Single();
        // The size is read from the deck itself, so a drag that adds nothing is not counted as a
        // card and the loop simply tries again.
        for (var i = 0; list.CurrentDeck.GetNumCards() < GameTables.Shipped.MatchSettings.MaxNumCardsInDeck; i++)
        {
            if (i == MostDrags)
                throw new InvalidOperationException($"After {i} cards the deck has {list.CurrentDeck.GetNumCards()}.");
            if (world.FindAll<DeckBuilding_Card_Amounts>().FirstOrDefault(CanTake) is { } card)
                hands.Drag(Hands.MiddleOf(card.Object), Hands.MiddleOf(list.Object));
            else
                ScrollDown();
        }
        Press(LocIDs.Popup_Save);
        // Press it again to confirm.
        Press(LocIDs.Popup_Save);
        // Stays null until the loop below finds a deck with an unknown id.
        Deck? built = null;
        // The server runs in real time, not in the game's faster time.
        for (var i = 0; i < MostDrags
            && (built = CardService.instance.userDecks.Find(deck => !known.Contains(deck.id))) is null; i++)
            hands.Rest(1);
        if (built is null)
            throw new InvalidOperationException("The deck was not saved.");
        // The button tapped next belongs to the main menu, so the way back comes first.
        goHome();
        Tap(Service.Get<UIPanelService>().GetPanel<PNL_MainMenu>().GetLoadoutSwapRect());
        // Compared by id; a place without a deck yields null and does not match.
        Tap(world.FindAll<DeckBuilding_DeckScrollItem>().First(place => place.Deck?.id == built.id));
        return built;
    }

    /// <summary>
    /// The last condition asks what lies under the card's middle. A card that is covered there or
    /// scrolled out of reach fails it, because a drag would take hold of something else.
    /// </summary>
    bool CanTake(DeckBuilding_Card_Amounts card) =>
        card.AvailableToDrag && card.UICardData is not null && card.AmountToShow > 0
        && world.Pointer.Find(Hands.MiddleOf(card.Object))?.GetInParents<DeckBuilding_Card_Amounts>() == card;

    void ScrollDown()
    {
        // The drag starts in the middle of the card display and covers 30 % of the screen height,
        // for example 216 units at a height of 720.
        var shelves = Hands.MiddleOf(world.FindAll<DeckBuilding_CardDisplayManager>().Single().Object);
        hands.Drag(shelves, shelves + new Vector2(0, world.Screen.Height * 0.3f));
        hands.Rest(1);
    }

    /// <summary>
    /// Finds the button by its visible text in the current language, and throws if no clickable
    /// button shows it.
    /// </summary>
    void Press(LocID text) =>
        Tap(hands.FindButtons().Select(static found => found.Button)
            .First(button => button.Object.GetInChildren<TextMesh>()?.Text == LocManager.GetTextViaLocHashID(text)));

    void Tap(Component target)
    {
        hands.Tap(Hands.MiddleOf(target.Object));
        // Gives the screen time to change before the caller looks for its next target.
        hands.Rest(2);
    }
}
