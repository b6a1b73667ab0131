/*
 * Handles the changes that the player makes to the open deck and sends the deck to the server. The
 * handlers for cards, powers and card backs pass the change to m_deckCardSelectionManager, redraw
 * the matching display and set m_unsavedDeckChanges. OnDeckUpdated either starts SaveDeckChanges
 * or just notes the change. Only a successful save clears that flag and leaves the screen.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

public sealed partial class PNL_DeckBuilding
{
    void OnCardAddedToDeck(DeckBuilding_CardBase tile)
    {
        m_deckCardSelectionManager.AddCardToDeck(tile);
        OnCardAddedOrRemoved(tile.UICardData!.Card.currentId.id);
        EventManager.Fire(this, new Au_AddCardToDeck());
    }

    void OnCardRemovedFromDeck(DeckBuilding_CardBase tile)
    {
        // Read the id first, because RemoveCardFromDeck may let the tile show another card.
        var cardID = tile.UICardData!.Card.currentId.id;
        m_deckCardSelectionManager.RemoveCardFromDeck(tile);
        OnCardAddedOrRemoved(cardID);
        EventManager.Fire(this, new Au_RemoveCardFromDeck());
    }

    /// <summary>
    /// Redraws the tiles for this card id and closes an open filter. The tab manager only closes
    /// its tab and raises no event, so the filter's content is hidden here.
    /// </summary>
    void OnCardAddedOrRemoved(int cardID)
    {
        m_unsavedDeckChanges = true;
        m_cardDisplayManager.RefreshCards(Deck, cardID);
        if (m_currentMode != Mode.CardFiltering)
            return;
        m_cardFilterManager.ShowContent(show: false);
        m_tabManager.OnDeckChanged();
    }

    void OnKorvuPowerAddedToDeck(DeckBuilding_CardBase tile)
    {
        if (tile is not DeckBuilding_KorvuPower power)
            return;
        m_deckCardSelectionManager.AddKorvuPowerToDeck(power.KorvuPowerData.playfabData.korvuPowerID);
        m_unsavedDeckChanges = true;
        // The deck must have its new power by now, because RefreshPowers compares each tile with
        // it to place the highlight.
        m_korvuPowerDisplayManager.RefreshPowers(Deck);
        EventManager.Fire(this, new Au_AddCardToDeck());
    }

    void OnCardBackSelected(DeckBuilding_CardBase tile)
    {
        if (tile is not DeckBuilding_CardBack { m_cardBackData: { } cardBack })
            return;
        m_deckCardSelectionManager.AddCardBackToDeck(cardBack.cardBackID);
        m_cardBackDisplayManager.RefreshCardBacks(Deck);
        m_unsavedDeckChanges = true;
        EventManager.Fire(this, new Au_AddCardToDeck());
    }

    /// <summary>
    /// A save runs on without being awaited, and SaveDeckChanges sets the unsaved flag according to
    /// its result.
    /// </summary>
    void OnDeckUpdated(Deck? deck, bool saveChanges)
    {
        if (saveChanges)
        {
            SaveDeckChanges(deck).Forget();
            return;
        }
        if (deck is not null)
            m_cardDisplayManager.RefreshCards(deck, singleCardToUpdateID: -1);
        m_unsavedDeckChanges = true;
    }

    async Task SaveDeckChanges(Deck? updatedDeck)
    {
        if (updatedDeck is null)
            return;
        m_waitingForServer = true;
        // The list is built inside the call, so it starts from the decks known at that moment.
        var outcome = await ServerCall.Try(
            () => CardService.instance.UpdateDecksOwnedData(GetDecksAfterChange(updatedDeck)));
        m_waitingForServer = false;
        // The save counts only if the call got through and the service also returned true.
        var isSaved = outcome.Succeeded && outcome.Value;
        if (!isSaved)
        {
            m_unsavedDeckChanges = true;
            // Takes back a requested deletion; otherwise the next save of this deck would delete
            // it.
            updatedDeck.deleteDeck = false;
            m_deckCardSelectionManager.Redraw();
            m_cardDisplayManager.RefreshCards(Deck, singleCardToUpdateID: -1);
            return;
        }
        m_unsavedDeckChanges = false;
        if (CardService.instance.userDecks.Count == 1)
            FSM_Hub.FSM.ChangeState("MainMenu");
        else
            OpenDeckSelection();
    }

    /// <summary>
    /// Works on a copy of the list, so a failed save leaves the order and number of userDecks as
    /// they were. With the ids 3, 5 and 8, saving 5 puts it back at index 1, deleting 5 leaves 3
    /// and 8, and a new deck goes to the end.
    /// </summary>
    List<Deck> GetDecksAfterChange(Deck updatedDeck)
    {
        var decks = new List<Deck>(CardService.instance.userDecks);
        // The player may have created a deck with the same id on another device.
        if (isNewDeck && decks.Exists(deck => deck.id == updatedDeck.id))
            updatedDeck.id = CardService.instance.GetNewDeckID();
        // Must come after a new deck has got its final id, or the new deck would replace the other
        // one with the same id.
        var oldIndex = decks.FindIndex(deck => deck.id == updatedDeck.id);
        if (oldIndex >= 0)
            decks.RemoveAt(oldIndex);
        if (!updatedDeck.deleteDeck)
            decks.Insert(oldIndex >= 0 ? oldIndex : decks.Count, updatedDeck);
        return decks;
    }
}
