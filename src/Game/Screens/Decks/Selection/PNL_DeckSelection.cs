using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// Shows all decks of the player in a harbour, where each creature has a boat with its decks. From here, the player can
/// open a deck in the deck builder or start a new one.
/// </summary>
public sealed class PNL_DeckSelection : UIPanel
{
    const float HarbourTopMargin = -324, ListTopMargin = 116, ListBottomMargin = 104;

    DeckBuilding_DeckSelectionManager m_deckSelectionManager = null!;
    RectTransform harbour = null!, list = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DeckSelection>(Hub_UIPanelIds.DeckSelection, static panel =>
        {
            panel.harbour = panel.Object.AddCustomPainting(DeckSelectionPainter.PaintHarbour, name: "Harbour").Area;
            panel.list = panel.Object.AddArea("Decks");
            panel.MoveHarbourAndBoats(0);
            panel.m_deckSelectionManager = DeckBuilding_DeckSelectionManager.AddTo(panel.list.Object);
            var sign = panel.Object.AddBoard(Palette.Lacquer, hasRivets: true);
            sign.Area.PlaceTopLeft(136, 14, 420, 96);
            sign.Object.AddLabel(LocIDs.DeckBuilding_MyDecks, TextStyle.Title).Area.Fill(32, 4, 32, 8);
            var back = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.ExitPanel).WithShortcut(Key.Escape);
            back.Area.Place(new(0, 1), new(24, -12), back.Area.SizeDelta);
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
        World.Audio.Stop("Kavomari_PetLoopStart");
        base.OnShowCalled();
        foreach (var deck in Cards.userDecks)
            if (!deck.IsValid(Cards))
                DeckValidation.RemoveAllOffendingCardsFromDeck(deck, Cards);
        ShowDecks();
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

    static void OnDeckSelected(Deck? deck, int korvuID) =>
        FSM_Hub.FSM.ChangeState("DeckBuilding", deck ?? Cards.CreateNewDeck(korvuID, addCards: false));

    void OnKorvuNameChanged(string name, int korvuID)
    {
        if (KorvuService.instance.GetSimpleKorvuItemFromInventory(korvuID) is not { } creature)
            return;
        creature.name = name;
        SaveKorvuNameChanges(creature).Forget();
    }

    async Task SaveKorvuNameChanges(SimpleKorvuItem korvuItem)
    {
        await ServerCall.Run(() => KorvuService.instance.UpdateKorvuName(korvuItem));
        ShowDecks();
    }

    void ShowDecks()
    {
        m_deckSelectionManager.DisplayDecks(Cards.userDecks,
            DeckBuilding_DeckSelectionManager.SortType.KorvuUnlockDate, allowEditing: true);
        // If there are only a few boats, they lie in the middle of the screen, and the harbour moves down with them.
        var freeHeight = this.Area.Size.Y - ListTopMargin - ListBottomMargin
            - m_deckSelectionManager.VisibleRowCount * DeckBuilding_KorvuDecksScrollItem.Height;
        MoveHarbourAndBoats(Math.Clamp(freeHeight / 2, 0, -HarbourTopMargin));
    }

    void MoveHarbourAndBoats(float distanceDown)
    {
        harbour.FillPart(new(0, 1), Vector2.One, -60, -1460 - distanceDown, -60, HarbourTopMargin + distanceDown);
        list.Fill(24, ListBottomMargin, 16, ListTopMargin + distanceDown);
    }
}
