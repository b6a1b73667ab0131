using Korvu.Engine.Text;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.UI;
using Korvu.Records.Content;

namespace Korvu.Benchmarks.Evening;

/// <summary>Creates a deck as a player does, and selects it for the next match.</summary>
sealed class DeckCreator(World world, PlayerInput input, Action goToMainMenu)
{
    const int MaxDrags = 400;
    const int SaveTimeoutSeconds = 400;

    public void Create()
    {
        var oldDeckIds = CardService.instance.userDecks.ConvertAll(static deck => deck.id);
        Tap(Service.Get<UIPanelService>().GetPanel<PNL_NavBar>().GetDecksButton());
        Tap(world.FindAll<DeckBuilding_DeckScrollItem>().First(static slot => slot.Deck is null));
        AddCards(world.FindAll<DeckBuilding_DeckCreationCardSelectionManager>().Single());
        TapButton(LocIDs.Popup_Save);
        // The first "Save" button opens a popup with a second one.
        TapButton(LocIDs.Popup_Save);
        var deck = WaitForNewDeck(oldDeckIds);
        goToMainMenu();
        Tap(Service.Get<UIPanelService>().GetPanel<PNL_MainMenu>().GetLoadoutSwapRect());
        Tap(world.FindAll<DeckBuilding_DeckScrollItem>().First(slot => slot.Deck?.id == deck.id));
    }

    void AddCards(DeckBuilding_DeckCreationCardSelectionManager deckEditor)
    {
        var deckSize = GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;
        for (var dragCount = 0; deckEditor.CurrentDeck.GetNumCards() < deckSize; dragCount++)
        {
            if (dragCount == MaxDrags)
                throw new InvalidOperationException(
                    $"After {dragCount} drags, the deck has {deckEditor.CurrentDeck.GetNumCards()} cards.");
            if (world.FindAll<DeckBuilding_Card_Amounts>().FirstOrDefault(CanDrag) is { } card)
                input.Drag(PlayerInput.GetScreenCenter(card.Object), PlayerInput.GetScreenCenter(deckEditor.Object));
            else
                ScrollDown();
        }
    }

    bool CanDrag(DeckBuilding_Card_Amounts card) =>
        card.AvailableToDrag && card.UICardData is not null && card.AmountToShow > 0
        && world.Pointer.Find(PlayerInput.GetScreenCenter(card.Object))
            ?.GetInParents<DeckBuilding_Card_Amounts>() == card;

    void ScrollDown()
    {
        var cardList = world.FindAll<DeckBuilding_CardDisplayManager>().Single();
        var cardListCenter = PlayerInput.GetScreenCenter(cardList.Object);
        input.Drag(cardListCenter, cardListCenter + new Vector2(0, world.Screen.Height * 0.3f));
        input.WaitSeconds(1);
    }

    Deck WaitForNewDeck(List<int> oldDeckIds)
    {
        for (var seconds = 0; seconds < SaveTimeoutSeconds; seconds++, input.WaitSeconds(1))
            if (CardService.instance.userDecks.Find(deck => !oldDeckIds.Contains(deck.id)) is { } deck)
                return deck;
        throw new InvalidOperationException("The deck was not saved.");
    }

    void TapButton(LocID textId) =>
        Tap(input.FindClickableButtons().Select(static found => found.Button)
            .First(button => button.Object.GetInChildren<TextMesh>()?.Text == LocManager.GetTextViaLocHashID(textId)));

    void Tap(Component target)
    {
        input.Tap(PlayerInput.GetScreenCenter(target.Object));
        input.WaitSeconds(2);
    }
}
