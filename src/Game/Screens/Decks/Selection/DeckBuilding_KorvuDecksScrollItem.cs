/*
 * Builds and fills one boat row of a deck list. AddTo creates the row once, stacking cargo areas,
 * hull, name plate, front areas and waves in that order, since later children cover earlier ones.
 * Refresh can then run repeatedly to put a Korvu and its decks into the existing items. Taps and
 * name changes come up from those items without an owner, and the row adds its m_korvuID before
 * passing them on.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>A row in the list of card decks, painted as a boat that carries one Korvu and up to three decks.</summary>
public sealed class DeckBuilding_KorvuDecksScrollItem : Component
{
    public const float Height = 396;

    const int DeckSlotCount = 3;

    readonly DeckBuilding_DeckScrollItem[] m_deckScrollItems = new DeckBuilding_DeckScrollItem[DeckSlotCount];
    DeckBuilding_KorvuScrollItem m_korvuScrollItem = null!;
    Action<string, int>? m_onKorvuNameChangeAction;
    Action<Deck?, int>? m_onDeckTapAction;
    int m_korvuID, m_numDecks;

    public int KorvuID => m_korvuID;

    public int NumDecks => m_numDecks;

    internal static DeckBuilding_KorvuDecksScrollItem AddTo(SceneObject list, int korvuID)
    {
        var area = list.AddArea("Boat");
        area.SizeDelta = new(1840, Height);
        return area.Object.Add<DeckBuilding_KorvuDecksScrollItem>(row =>
        {
            row.m_korvuID = korvuID;
            var paintHull = DeckSelectionPainter.GetBoatPainter(list.Children.Count);
            row.m_korvuScrollItem = DeckBuilding_KorvuScrollItem.AddTo(area.Object);
            var areasBehindHull = new RectTransform[DeckSlotCount];
            for (var i = 0; i < DeckSlotCount; i++)
            {
                areasBehindHull[i] = area.Object.AddArea("Cargo");
                // Deck columns start at 430, 858 and 1286; with a width of 400, that leaves 28
                // between neighbours. The front areas below must use the same numbers, because
                // each deck item is split over both layers.
                areasBehindHull[i].PlaceTopLeft(430 + i * 428, 0, 400, Height);
            }
            var hull = area.Object.AddCustomPainting(paintHull, 130, "Hull");
            hull.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 0, 16, 0, -156);
            row.m_korvuScrollItem.AddNamePlate(area.Object);
            for (var i = 0; i < DeckSlotCount; i++)
            {
                var areaInFrontOfHull = area.Object.AddArea("Front");
                areaInFrontOfHull.PlaceTopLeft(430 + i * 428, 0, 400, Height);
                row.m_deckScrollItems[i] =
                    DeckBuilding_DeckScrollItem.AddTo(areasBehindHull[i].Object, areaInFrontOfHull.Object);
            }
            area.Object.AddCustomPainting(DeckSelectionPainter.PaintWavesOverHull, 6, "Waves")
                .Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), 0, -26, 0, -46);
        });
    }

    public void Refresh(SimpleKorvuItem korvuItem, List<Deck> decks, Action<string, int>? onKorvuNameChangeAction,
        Action<Deck?, int>? onDeckTapAction, bool allowEditing)
    {
        (m_korvuID, m_numDecks) = (korvuItem.localData.id, decks.Count);
        (m_onKorvuNameChangeAction, m_onDeckTapAction) = (onKorvuNameChangeAction, onDeckTapAction);
        m_korvuScrollItem.Refresh(korvuItem, allowEditing ? OnKorvuNameChanged : null);
        for (var i = 0; i < DeckSlotCount; i++)
        {
            // With two decks, the third slot is hidden when editing is off; when it is on, the
            // slot is refreshed with null and stands for a deck yet to be created.
            var isShown = i < decks.Count || allowEditing;
            m_deckScrollItems[i].SetShown(isShown);
            if (isShown)
                m_deckScrollItems[i].Refresh(i < decks.Count ? decks[i] : null, OnDeckTapped);
        }
    }

    /// <summary>
    /// A null deck means that an empty slot was tapped, so the id is what tells the receiver which
    /// Korvu it belongs to.
    /// </summary>
    public void OnDeckTapped(Deck? deck) => m_onDeckTapAction?.Invoke(deck, m_korvuID);

    public void OnKorvuNameChanged(string korvuName) => m_onKorvuNameChangeAction?.Invoke(korvuName, m_korvuID);
}
