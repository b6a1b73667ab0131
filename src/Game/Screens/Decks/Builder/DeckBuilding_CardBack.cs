namespace Korvu.Game.Screens.Decks;

/// <summary>A card back that the player can drag onto the deck.</summary>
public sealed class DeckBuilding_CardBack : DeckBuilding_CardBase
{
    public static readonly Vector2 Size = new(220, 366);

    bool m_isSelected;
    Painting m_cardBackImage = null!;
    SceneObject m_selectionHighlight = null!;

    public FullOwnedCardBackData? m_cardBackData { get; private set; }

    public bool IsSelected => m_isSelected;

    internal static DeckBuilding_CardBack AddTo(SceneObject cell)
    {
        cell.Add<Image>(static image => image.Color = Color.Clear);
        var card = cell.AddArea("Card");
        card.Fill(0, 58);
        var glow = card.Object.AddCustomPainting(Shelf.PaintGlow, 60, "Highlight");
        glow.Area.Fill();
        return cell.Add<DeckBuilding_CardBack>(tile =>
        {
            tile.m_selectionHighlight = glow.Object;
            tile.m_cardBackImage = card.Object.AddPainting(new CardBackArt(0), "Back");
            tile.m_cardBackImage.IsRaycastTarget = false;
            tile.m_cardBackImage.Area.Fill();
            tile.m_name = cell.AddLabel(0, TextStyle.Caption with { Size = 32 });
            tile.m_name.Area.FillPart(Vector2.Zero, new(1, 0), 6, 0, 6, -52);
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
