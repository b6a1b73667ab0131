/*
 * Holds the deck being edited, applies changes to it and redraws the banners and the deck's
 * summary. Adding or removing single cards, the power or the card back changes the deck without
 * raising OnUpdateDeckAction. Auto-fill, clearing, renaming, saving and deleting do raise it, and
 * its listener has to do the actual saving. Saving and deleting ask the player first.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Popups;
using Korvu.Game.UI.Alerts;
using Korvu.Game.UI.Words;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>Edits a deck and lists its cards.</summary>
public sealed class DeckBuilding_DeckCreationCardSelectionManager : DeckBuilding_CardDragManagerBase
{
    /// <summary>
    /// The banner at an index shows the deck entry at the same index, which ScrollTo relies on.
    /// Surplus banners are hidden and reused.
    /// </summary>
    readonly List<DeckBuilding_CardBanner> m_cardBanners = [];
    Deck? m_currentDeck;

    /// <summary>
    /// The first value is the deck, or null if only its name has changed. The second value is whether to save.
    /// </summary>
    public event Action<Deck?, bool>? OnUpdateDeckAction;

    public DeckBuilding_MyDeck m_myDeck { get; set; } = null!;

    public UI_BadWordFeedback badWordFeedback { get; set; } = null!;

    public SceneObject CardBannerParent { get; set; } = null!;

    /// <summary>
    /// Without a call of SetDeck, the first read makes a new deck from the player's current one,
    /// which must exist by then.
    /// </summary>
    public Deck CurrentDeck => m_currentDeck ??= new Deck(Cards.CurrentPlayerDeck!);

    internal bool IsFull => CurrentDeck.GetNumCards() >= DeckSize;

    static int DeckSize => GameTables.Shipped.MatchSettings.MaxNumCardsInDeck;

    static CardService Cards => CardService.instance;

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>
    /// Keeps the given object itself, so edits change the caller's deck. Nothing is redrawn until
    /// Redraw runs, for instance when the panel is shown.
    /// </summary>
    public void SetDeck(Deck deck) => m_currentDeck = deck;

    public override void OnParentPanelShowCalled()
    {
        base.OnParentPanelShowCalled();
        Redraw();
    }

    public override void OnDeckBuildingModeChanged(PNL_DeckBuilding.Mode newMode)
    {
        if (newMode == PNL_DeckBuilding.Mode.CardSelection)
            Redraw();
    }

    public override void CursorUp(bool inDropZone, Deck? currentDeck)
    {
        // Passes on the edited deck instead of the parameter. The banners are drawn afterwards, so
        // they include what the drop has changed.
        base.CursorUp(inDropZone, CurrentDeck);
        DisplayCardBanners();
    }

    public void AddCardToDeck(DeckBuilding_CardBase card)
    {
        // The limit is checked by the plain id, not by the variant. It comes before the check for
        // a full deck, so a card at its limit is ignored without an alert.
        if (card.UICardData?.Card is not { } addedCard
            || CurrentDeck.GetNumCardsOfID(addedCard.currentId.id) >= addedCard.maxCopies)
            return;
        if (IsFull)
        {
            Service.TryGet<TextAlertService>()?.ShowTextAlert(LocIDs.DeckBuilding_DeckFull);
            return;
        }
        CurrentDeck.AddCard(addedCard);
        Redraw();
        // Comes after Redraw, which creates the banner to scroll to.
        StartRoutine(ScrollTo(addedCard.currentId));
        EventManager.Fire(this, new Au_In());
    }

    public void RemoveCardFromDeck(DeckBuilding_CardBase card)
    {
        if (card.UICardData?.Card is not { } removedCard)
            return;
        CurrentDeck.RemoveCard(removedCard);
        Redraw();
        EventManager.Fire(this, new Au_Out());
    }

    public void AddKorvuPowerToDeck(int korvuPowerID)
    {
        CurrentDeck.UpdateKorvuPower(korvuPowerID);
        m_myDeck.Refresh(CurrentDeck);
    }

    public void AddCardBackToDeck(int backID)
    {
        CurrentDeck.cardBack = backID;
        // The cards are unchanged, so the banners need no redraw.
        m_myDeck.Refresh(CurrentDeck);
    }

    internal void Redraw()
    {
        DisplayCardBanners();
        m_myDeck.Refresh(CurrentDeck);
    }

    public void DisplayCardBanners()
    {
        var entries = CurrentDeck.cards;
        while (m_cardBanners.Count < entries.Count)
            m_cardBanners.Add(DeckBuilding_CardBanner.AddTo(CardBannerParent));
        for (var i = 0; i < m_cardBanners.Count; i++)
        {
            m_cardBanners[i].Object.SetActive(i < entries.Count);
            if (i < entries.Count && Cards.GetUICardData(entries[i].id) is { } cardData)
                m_cardBanners[i].Refresh(cardData, entries[i].amount, Cards.GetNumOwnedCards(entries[i].id));
        }
    }

    /// <summary>Returns false if the deck is already full.</summary>
    public bool AutoFillCurrentDeck()
    {
        // Only changes the deck and plays a sound. Redrawing and raising the event are left to the
        // caller.
        if (Cards.GetPrioritisedCardsToFillDeck(CurrentDeck) is not { } cards)
            return false;
        CurrentDeck.AddCards(cards);
        EventManager.Fire(this, new Au_Confirm());
        return true;
    }

    public void OnAutoFillButtonPressed()
    {
        if (!AutoFillCurrentDeck())
        {
            EventManager.Fire(this, new Au_Out());
            return;
        }
        Redraw();
        OnUpdateDeckAction?.Invoke(CurrentDeck, false);
        EventManager.Fire(this, new Au_In());
    }

    public void OnClearButtonPressed()
    {
        CurrentDeck.RemoveAllCards();
        Redraw();
        OnUpdateDeckAction?.Invoke(CurrentDeck, false);
        EventManager.Fire(this, new Au_Clear());
    }

    public void OnSaveButtonPressed()
    {
        EventManager.Fire(this, new Au_Confirm());
        AskToSave(() => OnUpdateDeckAction?.Invoke(CurrentDeck, true), leaveWithoutSaving: null,
            LocIDs.Popup_Save, leaveTextId: LocIDs.None);
    }

    /// <summary>
    /// Saving first fills the deck up, so the save action has to read CurrentDeck when it runs, not
    /// before. The text is chosen when the popup opens: a full deck shows its size, any other deck
    /// gets the general question.
    /// </summary>
    internal void AskToSave(Action save, Action? leaveWithoutSaving, int saveTextId, int leaveTextId) =>
        QuestionPopup.Show(LocIDs.ConfirmDeck_Txt, IsFull ? LocIDs.MainMenu_CardsInDeck : LocIDs.SaveDeck_Txt, () =>
        {
            AutoFillCurrentDeck();
            save();
        }, leaveWithoutSaving, yesButtonID: saveTextId, noButtonID: leaveTextId,
        bodySubstrings: IsFull ? [$"{DeckSize}"] : null,
            canBeClosed: true).Forget();

    public void OnDeleteButtonPressed()
    {
        // Each Korvu keeps at least one deck: with two, the player is asked; with one, an alert
        // refuses.
        if (Cards.GetNumOfKorvuDecks(CurrentDeck.kavomariID) < 2)
        {
            var alert = Panels.GetPanel<PNL_Alert>();
            alert.SetTitle(LocIDs.DeckBuilding_DeleteDeck);
            alert.ShowAlert(LocIDs.DeckBuilding_CannotDeleteDeckBody);
            return;
        }
        QuestionPopup.Show(LocIDs.DeckBuilding_DeleteDeck, LocIDs.DeckBuilding_DeleteDeckBody, () =>
        {
            // Only marks the deck. The listener gets it with the request to save and can tell the
            // deletion by this flag.
            CurrentDeck.deleteDeck = true;
            OnUpdateDeckAction?.Invoke(CurrentDeck, true);
        }).Forget();
    }

    public void OnEditDeckNameButtonPressed()
    {
        m_myDeck.SelectDeckNameInputField();
        EventManager.Fire(this, new Au_In());
    }

    public void OnDeckNameChanged(string newName)
    {
        // A rejected name never reaches the deck. The input is reset, and no event is raised.
        if (ProfanityFilter.FindProblems(newName).Any())
        {
            badWordFeedback.PlayInvalidFeedback(LocIDs.TextInput_ProfanityWarning);
            m_myDeck.ResetTextInput();
            return;
        }
        CurrentDeck.name = newName;
        m_myDeck.Refresh(CurrentDeck);
        OnUpdateDeckAction?.Invoke(null, false);
        EventManager.Fire(this, new Au_TextPopupPanel());
    }

    /// <summary>
    /// m_myDeck must be set before this component is enabled. OnDisable removes the handler again,
    /// so enabling it repeatedly does not handle a new name twice.
    /// </summary>
    protected override void OnEnable() => m_myDeck.OnDeckNameChangedAction += OnDeckNameChanged;

    protected override void OnDisable()
    {
        m_myDeck.OnDeckNameChangedAction -= OnDeckNameChanged;
        base.OnDisable();
    }

    static PNL_YesNoPopup QuestionPopup => Panels.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo);

    IEnumerator ScrollTo(CardID cardId)
    {
        // A new banner has no position before the next frame.
        yield return null;
        // The index is searched only after the wait, as the deck may have changed meanwhile. If
        // the card is gone, FindIndex gives -1 and nothing scrolls.
        if (CurrentDeck.cards.FindIndex(entry => entry.id == cardId) is >= 0 and var index)
            m_scrollRect.ScrollTo(RectTransform.Of(m_cardBanners[index].Object));
    }
}
