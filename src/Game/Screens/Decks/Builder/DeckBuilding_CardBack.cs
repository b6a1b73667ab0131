/*
 * A tile that shows a card back, its name below and a glow if it is selected. AddTo builds the
 * tile once, and Refresh fills it with a card back, so one tile can show different ones in turn.
 */
namespace Korvu.Game.Screens.Decks;

public sealed class DeckBuilding_CardBack : DeckBuilding_CardBase
{
    /// <summary>
    /// The lowest 58 are kept for the name, which leaves 220 x 308 for the card.
    /// </summary>
    public static readonly Vector2 Size = new(220, 366);

    bool m_isSelected;
    ArtworkImage m_cardBackImage = null!;
    SceneObject m_selectionHighlight = null!;

    public FullOwnedCardBackData? m_cardBackData { get; private set; }

    public bool IsSelected => m_isSelected;

    internal static DeckBuilding_CardBack AddTo(SceneObject cell)
    {
        // The invisible image lets the whole cell receive the pointer, as the painting's own
        // raycast target is switched off below.
        cell.Add<Image>(static image => image.Color = Color.Clear);
        var cardArea = cell.AddArea("Card");
        cardArea.Fill(left: 0, bottom: 58);
        var selectionGlow = cardArea.Object.AddCustomPainting(ShelfPainter.PaintGlow, overhang: 60, "Highlight");
        selectionGlow.Area.Fill();
        return cell.Add<DeckBuilding_CardBack>(tile =>
        {
            tile.m_selectionHighlight = selectionGlow.Object;
            tile.m_cardBackImage = cardArea.Object.AddPainting(new CardBackArt(CardBackId: 0), "Back");
            tile.m_cardBackImage.IsRaycastTarget = false;
            tile.m_cardBackImage.Area.Fill();
            tile.m_name = cell.AddLabel(0, TextStyle.Caption with { Size = 32 });
            // Both anchors lie on the bottom edge, so a top margin of -52 makes a strip 52 high.
            // It ends 6 below the card, which starts at 58.
            tile.m_name.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 6, bottom: 0, right: 6, top: -52);
        });
    }

    public void Refresh(FullOwnedCardBackData cardBackData, bool isSelected)
    {
        (m_cardBackData, m_isSelected) = (cardBackData, isSelected);
        m_name!.Set(new LocID(cardBackData.localCardBackData?.loc_Name ?? ""));
        m_cardBackImage.Artwork = new CardBackArt(cardBackData.cardBackID);
        m_selectionHighlight.SetActive(isSelected);
    }
}
