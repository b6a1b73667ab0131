using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>All decks of all creatures. One opens in the deck builder, and a free place begins a new one.</summary>
public sealed class PNL_DeckSelection : UIPanel
{
    const float TopOfHarbour = -324, TopOfList = 116, EndOfList = 104;

    DeckBuilding_DeckSelectionManager m_deckSelectionManager = null!;
    RectTransform harbour = null!, list = null!;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_DeckSelection>(Hub_UIPanelIds.DeckSelection, static panel =>
    {
        // It hangs from the top, as the boats do, so that they swim in a high window, too.
        panel.harbour = panel.Object.AddDrawing(Boats.PaintHarbour, name: "Harbour").Area;
        panel.list = panel.Object.AddArea("Decks");
        panel.Moor(0);
        panel.m_deckSelectionManager = DeckBuilding_DeckSelectionManager.AddTo(panel.list.Object);
        var sign = panel.Object.AddBoard(Dyes.Lacquer, hasRivets: true);
        sign.Area.Place(136, 14, 420, 96);
        sign.Object.AddLabel(LocIDs.DeckBuilding_MyDecks, TypeStyle.Title).Area.Fill(32, 4, 32, 8);
        var back = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.ExitPanel).On(Key.Escape);
        back.Area.At(new(0, 1), new(24, -12), back.Area.SizeDelta);
    });

    static CardService Cards => CardService.instance;

    public void SetDeckSelectionScrollMode(DeckBuilding_DeckSelectionManager.FocusType focusType) => m_deckSelectionManager.SetScrollerFocusType(focusType);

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
        Display();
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
        Display();
    }

    /// <summary>Also the decks that are not finished: this is the way to them.</summary>
    void Display()
    {
        m_deckSelectionManager.DisplayDecks(Cards.userDecks, DeckBuilding_DeckSelectionManager.SortType.KorvuUnlockDate, allowEditing: true);
        var room = this.Area.Size.Y - TopOfList - EndOfList;
        Moor(Math.Clamp((room - m_deckSelectionManager.NumRows * DeckBuilding_KorvuDecksScrollItem.Height) / 2, 0, -TopOfHarbour));
    }

    /// <summary>A single boat lies in the middle of the harbour, not at the edge of an empty sea.</summary>
    void Moor(float depth)
    {
        harbour.Between(new(0, 1), Vector2.One, -60, -1460 - depth, -60, TopOfHarbour + depth);
        list.Fill(24, EndOfList, 16, TopOfList + depth);
    }
}
