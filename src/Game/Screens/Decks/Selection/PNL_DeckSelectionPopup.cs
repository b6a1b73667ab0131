/*
 * Lets the player pick one of their valid decks in a popup. Show stores the caller's callback,
 * fills the list and opens the popup; OnDeckSelected then checks the deck, reports it and closes.
 * OnClose closes without invoking the callback, so a caller gets no answer from it in that case.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

public sealed class PNL_DeckSelectionPopup : UIPanel_Popup
{
    DeckBuilding_DeckSelectionManager m_deckSelectionManager = null!;
    Action<Deck, int>? m_onDeckSelectionAction;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DeckSelectionPopup>(Hub_UIPanelIds.DeckSelectionPopup, static panel =>
        {
            var popupArea = panel.AddContentRoot(new(1800, 960));
            var frame = popupArea.AddFrame(LocIDs.DeckBuilding_DeckSelection, out _, bandColor: Palette.Turquoise);
            frame.Area.Fill();
            var harbour = frame.Object.AddCustomPainting(DeckSelectionPainter.PaintHarbour, name: "Harbour");
            harbour.Area.Fill(26, 26, 26, 26);
            // The harbour is added after the frame's own children, so it is moved to the back,
            // with the list directly above it; otherwise it would cover the frame's contents.
            harbour.Object.SiblingIndex = 0;
            var listArea = frame.Object.AddArea("Decks");
            listArea.Fill(left: 26, bottom: 28, right: 26, top: 64);
            listArea.Object.SiblingIndex = 1;
            panel.m_deckSelectionManager = DeckBuilding_DeckSelectionManager.AddTo(listArea.Object);
            panel.m_deckSelectionManager.mainmenuSelection = true;
            frame.Object.AddCloseButton(panel.OnClose);
        });

    /// <param name="onDeckSelectionAction">Called with the deck and the id of its Korvu.</param>
    public void Show(Action<Deck, int> onDeckSelectionAction)
    {
        m_onDeckSelectionAction = onDeckSelectionAction;
        m_deckSelectionManager.SetScrollerFocusType(DeckBuilding_DeckSelectionManager.FocusType.SelectedDeck);
        m_deckSelectionManager.DisplayDecks(CardService.instance.ValidPlayerDecks,
            DeckBuilding_DeckSelectionManager.SortType.KorvuUnlockDate, allowEditing: false);
        // Show may run again on the same panel, so the old subscription is removed first and one
        // tap reports one deck.
        m_deckSelectionManager.OnDeckSelectedAction -= OnDeckSelected;
        m_deckSelectionManager.OnDeckSelectedAction += OnDeckSelected;
        // A friend's challenge needs a quick answer, so the popup opens at once.
        ShowPopupNow().Forget();
        EventManager.Fire(this, new Au_TextPopupPanel());
    }

    public void OnClose()
    {
        UI_ClosePopup_Cancel();
        EventManager.Fire(this, new Au_Out());
    }

    void OnDeckSelected(Deck? deck, int korvuID)
    {
        // For a null deck the comparison is null != true, which also returns; the popup then stays
        // open for another choice.
        if (deck?.IsValid(CardService.instance) != true)
            return;
        m_onDeckSelectionAction?.Invoke(deck, korvuID);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_Out());
    }
}
