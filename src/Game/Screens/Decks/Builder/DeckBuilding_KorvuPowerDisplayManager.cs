namespace Korvu.Game.Screens.Decks;

/// <summary>Shows the powers of the deck's creature. The player chooses one of them for the deck.</summary>
public sealed class DeckBuilding_KorvuPowerDisplayManager : DeckBuilding_CardDragManagerBase
{
    public const int k_numCardsPerRow = 5;

    readonly List<DeckBuilding_KorvuPower> m_uiPowers = [];
    List<FullKorvuPowerItem> m_currentPowers = [];

    /// <summary>The grid that contains the powers.</summary>
    public SceneObject Content { get; set; } = null!;

    public void UpdateAndRefreshPowers(Deck currentDeck)
    {
        var creature = KorvuService.instance.GetFullKorvuItemFromInventory(currentDeck.kavomariID);
        m_currentPowers = [.. AbilityService.instance.GetKorvuPowersFiltered(creature?.playfabData.kavomariAttributes
            ?? [])];
        RefreshPowers(currentDeck);
    }

    public void RefreshPowers(Deck currentDeck)
    {
        while (m_uiPowers.Count < m_currentPowers.Count)
            m_uiPowers.Add(DeckBuilding_KorvuPower.AddTo(Content.AddCell(DeckBuilding_KorvuPower.Size)));
        for (var i = 0; i < m_uiPowers.Count; i++)
        {
            m_uiPowers[i].Object.SetActive(i < m_currentPowers.Count);
            if (i < m_currentPowers.Count)
                m_uiPowers[i].Refresh(m_currentPowers[i],
                    m_currentPowers[i].playfabData.korvuPowerID == currentDeck.kavomariPower, deckKorvuId: -1);
        }
    }

    public override void StartCardDrag()
    {
        ((DeckBuilding_KorvuPower)m_draggedCard!).Refresh(
            ((DeckBuilding_KorvuPower)m_selectedCard!).KorvuPowerData, true, deckKorvuId: -1);
        base.StartCardDrag();
    }
}
