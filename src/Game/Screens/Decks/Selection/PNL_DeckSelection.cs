using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// Shows the decks of all active creatures. A deck can be opened in the deck builder, and an empty place starts a new
/// one.
/// </summary>
public sealed class PNL_DeckSelection : UIPanel
{
    const float TopOfHarbour = -324, TopOfList = 116, EndOfList = 104;

    DeckBuilding_DeckSelectionManager m_deckSelectionManager = null!;
    RectTransform harbour = null!, list = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_DeckSelection>(Hub_UIPanelIds.DeckSelection, static panel =>
        {
            // The sea is aligned with the top of the window like the boats, so they fit together in tall windows, too.
            panel.harbour = panel.Object.AddDrawing(Boats.PaintHarbour, name: "Harbour").Area;
            panel.list = panel.Object.AddArea("Decks");
            panel.PlaceHarbour(0);
            panel.m_deckSelectionManager = DeckBuilding_DeckSelectionManager.AddTo(panel.list.Object);
            var sign = panel.Object.AddBoard(Palette.Lacquer, hasRivets: true);
            sign.Area.PlaceTopLeft(136, 14, 420, 96);
            sign.Object.AddLabel(LocIDs.DeckBuilding_MyDecks, TextStyle.Title).Area.Fill(32, 4, 32, 8);
            var back = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.ExitPanel).WithShortcut(Key.Escape);
            back.Area.At(new(0, 1), new(24, -12), back.Area.SizeDelta);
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

    /// <summary>Incomplete decks are shown, too, because the player can complete them here.</summary>
    void ShowDecks()
    {
        m_deckSelectionManager.DisplayDecks(Cards.userDecks,
            DeckBuilding_DeckSelectionManager.SortType.KorvuUnlockDate, allowEditing: true);
        var space = this.Area.Size.Y - TopOfList - EndOfList
            - m_deckSelectionManager.NumRows * DeckBuilding_KorvuDecksScrollItem.Height;
        PlaceHarbour(Math.Clamp(space / 2, 0, -TopOfHarbour));
    }

    /// <summary>Moves the harbour down if there are few boats, so that they are in the middle.</summary>
    void PlaceHarbour(float depth)
    {
        harbour.Between(new(0, 1), Vector2.One, -60, -1460 - depth, -60, TopOfHarbour + depth);
        list.Fill(24, EndOfList, 16, TopOfList + depth);
    }
}
