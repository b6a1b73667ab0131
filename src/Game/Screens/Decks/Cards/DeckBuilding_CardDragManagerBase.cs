/*
 * Decides whether a press on a tile becomes a tap, a drag or a scroll. HitCard remembers the tile
 * and the starting point, UpdateManager watches the movement in each frame, and CursorUp either
 * moves the dragged card or opens the details. m_selectedCard and m_draggingCard carry the gesture
 * from one call to the next. StartCardDrag and StopCardDrag form a pair: what the first changes in
 * the overlay and the scrolling, the second restores.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Decks;

/// <summary>A list in which players tap a card for its details, drag it sideways, or scroll up and down.</summary>
public abstract class DeckBuilding_CardDragManagerBase : Component
{
    /// <summary>The Y threshold is for scrolling, not for dragging a card.</summary>
    public const float k_cardDragXThreshold = 15, k_cardDragYThreshold = 25;

    protected DeckBuilding_CardBase? m_selectedCard;
    protected bool m_draggingCard;
    Vector2 m_cursorDownPos;
    Vector3 m_cursorPos;
    bool m_canSelect = true, m_disableCardOnDrag;

    public event Action<DeckBuilding_CardBase>? MoveCardAction;

    public event Action<DeckBuilding_CardBase>? OnEquipCardAction;

    public event Action<DeckBuilding_CardBase>? OnUnequipCardAction;

    public ScrollView m_scrollRect { get; set; } = null!;

    public SceneObject m_darkOverlay { get; set; } = null!;

    public DeckBuilding_InfoOverlay m_infoOverlay { get; set; } = null!;

    /// <summary>The copy of a dragged card that follows the pointer, or null if cards cannot be dragged.</summary>
    public DeckBuilding_CardBase? m_draggedCard { get; set; }

    public bool m_dragCardsLeftDirection { get; set; }

    public bool IsDragging => m_draggingCard;

    protected virtual bool IsInfoOverlayShowing => m_infoOverlay.IsShowing;

    public virtual void OnParentPanelShowCalled()
    {
        m_canSelect = true;
        m_draggedCard?.Object.SetActive(false);
    }

    public virtual void OnDeckBuildingModeChanged(PNL_DeckBuilding.Mode newMode) { }

    /// <summary>Must be called in each frame.</summary>
    public virtual void UpdateManager(bool cursorDown, Vector3 cursorPos, bool allowCardDragging)
    {
        m_cursorPos = cursorPos;
        if (!cursorDown)
            return;
        if (m_draggingCard)
        {
            m_draggedCard!.UpdatePosition(cursorPos);
            return;
        }
        if (m_selectedCard is null)
            return;
        // The distance is signed, so only one direction starts a drag. For example, with
        // m_dragCardsLeftDirection a move from X 200 to 180 gives 20, which is above 15, while a
        // move to 220 gives -20.
        var dragDistance = (cursorPos.X - m_cursorDownPos.X) * (m_dragCardsLeftDirection ? -1 : 1);
        // Dragging is tested first, so a diagonal move past both thresholds becomes a drag. If
        // only the vertical one is passed, the tile is deselected and the release opens no
        // details.
        if (allowCardDragging && m_selectedCard.AvailableToDrag && dragDistance > k_cardDragXThreshold)
            StartCardDrag();
        else if (MathF.Abs(m_cursorDownPos.Y - cursorPos.Y) > k_cardDragYThreshold)
            Deselect();
    }

    public virtual void HitCard(DeckBuilding_CardBase card, Vector3 cursorPos)
    {
        // A drag needs its m_selectedCard until the release, so another press must not replace it.
        if (m_draggingCard)
            return;
        (m_selectedCard, m_cursorDownPos, m_disableCardOnDrag) =
            (card, new(cursorPos.X, cursorPos.Y), card.DisableCardOnDrag());
    }

    public virtual void CursorUp(bool inDropZone, Deck? currentDeck)
    {
        if (m_draggingCard)
        {
            // The event must come before StopCardDrag, which clears m_selectedCard.
            if (inDropZone)
                MoveCardAction?.Invoke(m_selectedCard!);
            StopCardDrag();
        }
        else if (m_selectedCard is not null && m_canSelect)
        {
            ShowInfoOverlay(currentDeck);
            // While the details are open the tile stays selected, because their buttons act on it.
            // If they did not open, nothing else would clear the selection.
            if (!IsInfoOverlayShowing)
                Deselect();
        }
        m_canSelect = false;
        StartRoutine(AllowInfoOverlayNextFrame());
    }

    /// <summary>
    /// The equip and unequip callbacks read m_selectedCard when they run, not when the overlay
    /// opens, so the selection must last as long as they can be called.
    /// </summary>
    public virtual void ShowInfoOverlay(Deck? currentDeck) => m_infoOverlay.Show(m_selectedCard, currentDeck, Deselect,
        () => OnEquipCardAction?.Invoke(m_selectedCard!), () => OnUnequipCardAction?.Invoke(m_selectedCard!));

    public virtual void StartCardDrag()
    {
        m_draggingCard = true;
        // An amount of 0 keeps the copy from showing a count. A tile without card data skips this
        // step, and the copy keeps its earlier content.
        if (m_selectedCard!.UICardData is { } card)
            m_draggedCard!.Refresh(card, amount: 0, numOwned: 0);
        if (m_disableCardOnDrag)
            m_selectedCard.Object.SetActive(false);
        // The copy is placed before it is activated, so that it does not flash up where the
        // previous drag ended.
        m_draggedCard!.UpdatePosition(m_cursorPos);
        m_draggedCard.StartDrag();
        m_draggedCard.Object.SetActive(true);
        SetDarkOverlayActive(true);
        // The list would otherwise scroll along with the pointer during the drag.
        m_scrollRect.ScrollsVertically = false;
        EventManager.Fire(this, new Au_StartCardDrag());
    }

    public virtual void StopCardDrag()
    {
        m_draggedCard!.StopDrag();
        m_draggingCard = false;
        Deselect();
        SetDarkOverlayActive(false);
        m_scrollRect.ScrollsVertically = true;
        EventManager.Fire(this, new Au_StopCardDrag());
    }

    public void SetDarkOverlayActive(bool active) => m_darkOverlay.SetActive(active);

    protected override void OnDisable()
    {
        // Without this, a list disabled in the middle of a drag would leave the dark overlay on
        // and the scrolling off.
        if (m_draggingCard)
            StopCardDrag();
        (m_selectedCard, m_canSelect) = (null, true);
    }

    protected void Deselect()
    {
        m_draggedCard?.Object.SetActive(false);
        m_selectedCard = null;
    }

    /// <summary>Waits a frame, so that one release of the pointer cannot open the details twice.</summary>
    IEnumerator AllowInfoOverlayNextFrame()
    {
        yield return Wait.EndOfFrame;
        m_canSelect = true;
    }
}
