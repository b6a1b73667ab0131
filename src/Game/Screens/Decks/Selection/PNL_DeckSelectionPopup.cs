using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>Lets the player choose one of the complete decks.</summary>
public sealed class PNL_DeckSelectionPopup : UIPanel_Popup
{
    DeckBuilding_DeckSelectionManager m_deckSelectionManager = null!;
    Action<Deck, int>? m_onDeckSelectionAction;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DeckSelectionPopup>(Hub_UIPanelIds.DeckSelectionPopup, static panel =>
        {
            var popupArea = panel.AddPopupArea(new(1800, 960));
            var frame = popupArea.AddFrame(LocIDs.DeckBuilding_DeckSelection, out _, Palette.Turquoise);
            frame.Area.Fill();
            var harbour = frame.Object.AddCustomPainting(DeckSelectionPainter.PaintHarbour, name: "Harbour");
            harbour.Area.Fill(26, 26, 26, 26);
            harbour.Object.SiblingIndex = 0;
            var list = frame.Object.AddArea("Decks");
            list.Fill(26, 28, 26, 64);
            list.Object.SiblingIndex = 1;
            panel.m_deckSelectionManager = DeckBuilding_DeckSelectionManager.AddTo(list.Object);
            panel.m_deckSelectionManager.mainmenuSelection = true;
            frame.Object.AddCloseButton(panel.OnClose);
        });

    /// <param name="onDeckSelectionAction">Called with the deck and the id of its creature.</param>
    public void Show(Action<Deck, int> onDeckSelectionAction)
    {
        m_onDeckSelectionAction = onDeckSelectionAction;
        m_deckSelectionManager.SetScrollerFocusType(DeckBuilding_DeckSelectionManager.FocusType.SelectedDeck);
        m_deckSelectionManager.DisplayDecks(CardService.instance.ValidPlayerDecks,
            DeckBuilding_DeckSelectionManager.SortType.KorvuUnlockDate, allowEditing: false);
        m_deckSelectionManager.OnDeckSelectedAction -= OnDeckSelected;
        m_deckSelectionManager.OnDeckSelectedAction += OnDeckSelected;
        // A challenged player has to choose a deck at once, so this popup does not wait behind others.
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
        if (deck?.IsValid(CardService.instance) != true)
            return;
        m_onDeckSelectionAction?.Invoke(deck, korvuID);
        UI_ClosePopup_Confirm();
        EventManager.Fire(this, new Au_Out());
    }
}
