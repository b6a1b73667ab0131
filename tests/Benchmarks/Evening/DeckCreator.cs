using Korvu.Engine.Text;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.UI;
using Korvu.Records.Content;

namespace Korvu.Benchmarks.Evening;

/// <summary>Creates a deck with the pointer, card by card, and selects it for the next match.</summary>
/// <param name="goToMainMenu">Returns to the main menu and closes all popups on the way.</param>
sealed class DeckCreator(World world, PlayerInput input, Action goToMainMenu)
{
    const int MaxDrags = 400;

    /// <summary>In game time, which passes much faster than real time.</summary>
    const int SaveTimeoutSeconds = 400;

    public void Create()
    {
        var oldDeckIds = CardService.instance.userDecks.ConvertAll(static deck => deck.id);
        Tap(Service.Get<UIPanelService>().GetPanel<PNL_NavBar>().GetDecksButton());
        Tap(world.FindAll<DeckBuilding_DeckScrollItem>().First(static slot => slot.Deck is null));
        AddCards(world.FindAll<DeckBuilding_DeckCreationCardSelectionManager>().Single());
        PressButton(LocIDs.Popup_Save);
        // A popup asks whether to save the deck. Its button has the same text.
        PressButton(LocIDs.Popup_Save);
        var deck = WaitForNewDeck(oldDeckIds);
        goToMainMenu();
        Tap(Service.Get<UIPanelService>().GetPanel<PNL_MainMenu>().GetLoadoutSwapRect());
        Tap(world.FindAll<DeckBuilding_DeckScrollItem>().First(slot => slot.Deck?.id == deck.id));
    }

    void AddCards(DeckBuilding_DeckCreationCardSelectionManager deckEditor)
    {
        var deckSize = GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;
        for (var i = 0; deckEditor.CurrentDeck.GetNumCards() < deckSize; i++)
        {
            if (i == MaxDrags)
                throw new InvalidOperationException(
                    $"After {i} cards the deck has {deckEditor.CurrentDeck.GetNumCards()}.");
            if (world.FindAll<DeckBuilding_Card_Amounts>().FirstOrDefault(CanDrag) is { } card)
                input.Drag(PlayerInput.GetCenter(card.Object), PlayerInput.GetCenter(deckEditor.Object));
            else
                ScrollDown();
        }
    }

    /// <summary>Whether the card can be added to the deck and is not covered by anything.</summary>
    bool CanDrag(DeckBuilding_Card_Amounts card) =>
        card.AvailableToDrag && card.UICardData is not null && card.AmountToShow > 0
        && world.Pointer.Find(PlayerInput.GetCenter(card.Object))?.GetInParents<DeckBuilding_Card_Amounts>() == card;

    void ScrollDown()
    {
        var cardListCenter = PlayerInput.GetCenter(world.FindAll<DeckBuilding_CardDisplayManager>().Single().Object);
        input.Drag(cardListCenter, cardListCenter + new Vector2(0, world.Screen.Height * 0.3f));
        input.WaitOneFrame(1);
    }

    Deck WaitForNewDeck(List<int> oldDeckIds)
    {
        for (var seconds = 0; seconds < SaveTimeoutSeconds; seconds++, input.WaitOneFrame(1))
            if (CardService.instance.userDecks.Find(deck => !oldDeckIds.Contains(deck.id)) is { } deck)
                return deck;
        throw new InvalidOperationException("The deck was not saved.");
    }

    void PressButton(LocID text) =>
        Tap(input.FindButtons().Select(static found => found.Button)
            .First(button => button.Object.GetInChildren<TextMesh>()?.Text == LocManager.GetTextViaLocHashID(text)));

    void Tap(Component target)
    {
        input.Tap(PlayerInput.GetCenter(target.Object));
        input.WaitOneFrame(2);
    }
}
