/*
 * Keeps a grid of power tiles in step with the powers available to the deck's Korvu.
 * UpdateAndRefreshPowers looks up the Korvu and rebuilds the list of powers, while RefreshPowers
 * only redraws the tiles from that list, which is enough when just the chosen power has changed.
 * PowerGrid must be set before tiles are needed.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>Lets the player choose one of the powers of the deck's Korvu.</summary>
public sealed class DeckBuilding_KorvuPowerDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_numCardsPerRow = 5;

    readonly List<DeckBuilding_KorvuPower> m_uiPowers = [];
    List<FullKorvuPowerItem> m_currentPowers = [];

    public SceneObject PowerGrid { get; set; } = null!;

    public void UpdateAndRefreshPowers(Deck currentDeck)
    {
        var korvu = KorvuService.instance.GetFullKorvuItemFromInventory(currentDeck.kavomariID);
        m_currentPowers = [.. AbilityService.instance.GetKorvuPowersFiltered(korvu?.playfabData.kavomariAttributes
            ?? [])];
        RefreshPowers(currentDeck);
    }

    public void RefreshPowers(Deck currentDeck)
    {
        // Tiles are added when there are too few, but not removed. Going from five powers to three
        // hides the last two tiles for later use.
        while (m_uiPowers.Count < m_currentPowers.Count)
            m_uiPowers.Add(DeckBuilding_KorvuPower.AddTo(PowerGrid.AddCell(DeckBuilding_KorvuPower.Size)));
        for (var i = 0; i < m_uiPowers.Count; i++)
        {
            m_uiPowers[i].Object.SetActive(i < m_currentPowers.Count);
            if (i < m_currentPowers.Count)
                // With the id -1, the tile does not show which traits of the Korvu grant the power.
                m_uiPowers[i].Refresh(m_currentPowers[i],
                    m_currentPowers[i].playfabData.korvuPowerID == currentDeck.kavomariPower, deckKorvuId: -1);
        }
    }

    /// <summary>
    /// The dragged tile takes over the selected tile's power before the base class starts the drag.
    /// Both must be power tiles, or the casts throw.
    /// </summary>
    public override void StartCardDrag()
    {
        ((DeckBuilding_KorvuPower)m_draggedCard!).Refresh(
            ((DeckBuilding_KorvuPower)m_selectedCard!).KorvuPowerData, isSelected: true, deckKorvuId: -1);
        base.StartCardDrag();
    }
}
