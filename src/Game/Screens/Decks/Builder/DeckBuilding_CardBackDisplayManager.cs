/*
 * Lists the player's card backs as tiles and shows the deck's current one in a separate panel.
 * UpdateAndRefreshCardBacks fetches the owned card backs first, whereas RefreshCardBacks reuses
 * the list fetched last and only updates the tiles and the panel.
 */
namespace Korvu.Game.Screens.Decks;

public sealed class DeckBuilding_CardBackDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_numCardsPerRow = 4;

    readonly List<DeckBuilding_CardBack> m_uiCardBacks = [];
    List<FullOwnedCardBackData> m_ownedCardBacks = [];

    public SceneObject Content { get; set; } = null!;

    public DeckBuilding_CardBack currentCardBackPanel { get; set; } = null!;

    static CardBackService CardBacks => CardBackService.instance!;

    public void UpdateAndRefreshCardBacks(Deck currentDeck)
    {
        m_ownedCardBacks = CardBacks.allOwnedCardBackData.allCardBacksByList;
        RefreshCardBacks(currentDeck);
    }

    public void RefreshCardBacks(Deck currentDeck)
    {
        // Tiles are added but never removed. After a drop from 5 card backs to 3, the loop below
        // hides the last 2 for later use.
        while (m_uiCardBacks.Count < m_ownedCardBacks.Count)
            m_uiCardBacks.Add(DeckBuilding_CardBack.AddTo(Content.AddCell(DeckBuilding_CardBack.Size)));
        for (var i = 0; i < m_uiCardBacks.Count; i++)
        {
            m_uiCardBacks[i].Object.SetActive(i < m_ownedCardBacks.Count);
            if (i < m_ownedCardBacks.Count)
                m_uiCardBacks[i].Refresh(m_ownedCardBacks[i], m_ownedCardBacks[i].cardBackID == currentDeck.cardBack);
        }
        // The deck may have a card back that the player no longer owns.
        currentCardBackPanel.Refresh(CardBacks.GetCardBackData(currentDeck.cardBack)
            ?? CardBacks.CreateNewCardBackData(currentDeck.cardBack), isSelected: true);
    }

    public override void OnDeckBuildingModeChanged(PNL_DeckBuilding.Mode newMode) =>
        currentCardBackPanel.Object.Parent!.SetActive(newMode == PNL_DeckBuilding.Mode.CardBackSelection);

    /// <summary>
    /// The dragged tile is a separate object, so it copies the selected tile's card back before the
    /// drag starts. Both must be card back tiles, and the selected one must have been refreshed
    /// before.
    /// </summary>
    public override void StartCardDrag()
    {
        ((DeckBuilding_CardBack)m_draggedCard!).Refresh(
            ((DeckBuilding_CardBack)m_selectedCard!).m_cardBackData!, isSelected: true);
        base.StartCardDrag();
    }
}
