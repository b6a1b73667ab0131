/*
 * Runs the deck selection screen. Template builds the layout, and OnShowCalled prepares the
 * content on each visit: it strips offending cards from invalid decks, shows the decks and
 * connects the handlers. Choosing a deck moves the hub's state machine to deck building, while a
 * rename is sent to the server and followed by a new ShowDecks.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>Shows the player's decks in a harbour, with a boat for each Korvu.</summary>
public sealed class PNL_DeckSelection : UIPanel
{
    /// <summary>
    /// With few decks, the harbour moves down by up to this distance. Its painting extends this far above the screen,
    /// so that no gap appears.
    /// </summary>
    const float MaxHarbourShift = 324;

    DeckBuilding_DeckSelectionManager m_deckSelectionManager = null!;
    RectTransform harbourAndBoats = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DeckSelection>(Hub_UIPanelIds.DeckSelection, static panel =>
        {
            panel.harbourAndBoats = panel.Object.AddArea("Harbour And Boats");
            panel.harbourAndBoats.Fill();
            var harbour = panel.harbourAndBoats.Object.AddCustomPainting(DeckSelectionPainter.PaintHarbour);
            harbour.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One,
                left: -60, bottom: -1460, right: -60, top: -MaxHarbourShift);
            var boats = panel.harbourAndBoats.Object.AddArea("Decks");
            boats.Fill(left: 24, bottom: 104, right: 16, top: 116);
            panel.m_deckSelectionManager = DeckBuilding_DeckSelectionManager.AddTo(boats.Object);
            var sign = panel.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            sign.Area.PlaceTopLeft(136, 14, 420, 96);
            sign.Object.AddLabel(LocIDs.DeckBuilding_MyDecks, TextStyle.Title).Area.Fill(32, 4, 32, 8);
            var backButton =
                panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.ExitPanel).WithShortcut(Key.Escape);
            backButton.Area.Place(new(0, 1), new(24, -12), backButton.Area.SizeDelta);
        });

    static CardService Cards => CardService.instance;

    public void SetDeckSelectionScrollMode(DeckBuilding_DeckSelectionManager.FocusType focusType) =>
        m_deckSelectionManager.SetScrollerFocusType(focusType);

    public void ExitPanel()
    {
        FSM_Hub.FSM.ChangeState("MainMenu");
        EventManager.Fire(this, new Au_Out());
    }

    protected override void OnShowCalled()
    {
        EventManager.Fire(this, new Au_ShowDeckBuilder());
        World.Audio.Stop(Creatures.UI_MainMenu_KorvuPatController.PatSound);
        base.OnShowCalled();
        // Repairs come before ShowDecks, so the boats already show the decks without the removed
        // cards.
        foreach (var deck in Cards.userDecks)
            if (!deck.IsValid(Cards))
                DeckValidation.RemoveAllOffendingCardsFromDeck(deck, Cards);
        ShowDecks();
        // The screen can be shown many times with the same manager. Removing a handler that is not
        // there does nothing, so this pair leaves exactly one subscription; += alone would add
        // another on each visit and run the handler repeatedly.
        m_deckSelectionManager.OnDeckSelectedAction -= OnDeckSelected;
        m_deckSelectionManager.OnDeckSelectedAction += OnDeckSelected;
        m_deckSelectionManager.OnKorvuNameChangedAction -= OnKorvuNameChanged;
        m_deckSelectionManager.OnKorvuNameChangedAction += OnKorvuNameChanged;
    }

    protected override void OnHidden()
    {
        EventManager.Fire(this, new Au_HideDeckBuildingScreen());
        base.OnHidden();
    }

    /// <summary>
    /// An empty slot arrives as null and becomes a new deck without cards for the boat's Korvu.
    /// </summary>
    static void OnDeckSelected(Deck? deck, int korvuID) =>
        FSM_Hub.FSM.ChangeState("DeckBuilding", deck ?? Cards.CreateNewDeck(korvuID, addCards: false));

    void OnKorvuNameChanged(string name, int korvuID)
    {
        // A Korvu missing from the inventory ends the rename here, with nothing sent to the
        // server.
        if (KorvuService.instance.GetSimpleKorvuItemFromInventory(korvuID) is not { } korvu)
            return;
        korvu.name = name;
        SaveKorvuNameChanges(korvu).Forget();
    }

    async Task SaveKorvuNameChanges(SimpleKorvuItem korvu)
    {
        await ServerCall.Try(() => KorvuService.instance.UpdateKorvuName(korvu));
        // The name plate changes only through a refresh, so the decks are shown again once the
        // server call has ended.
        ShowDecks();
    }

    void ShowDecks()
    {
        m_deckSelectionManager.DisplayDecks(Cards.userDecks,
            DeckBuilding_DeckSelectionManager.SortType.KorvuUnlockDate, allowEditing: true);
        // Half the free height moves the scene down. With a list 860 high, one row leaves 464 and
        // a shift of 232; no rows would give 430, which is capped at 324; three rows need 1188,
        // and the negative result becomes 0.
        var unusedHeight = m_deckSelectionManager.Area.Size.Y
            - m_deckSelectionManager.RowCount * DeckBuilding_KorvuDecksScrollItem.Height;
        harbourAndBoats.AnchoredPosition = new(0, -Math.Clamp(unusedHeight / 2, 0, MaxHarbourShift));
    }
}
