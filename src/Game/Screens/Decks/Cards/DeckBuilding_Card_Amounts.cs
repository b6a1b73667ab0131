namespace Korvu.Game.Screens.Decks;

/// <summary>
/// A card that the player can add to the deck. It shows the number of copies, or why no more can be added.
/// </summary>
public sealed class DeckBuilding_Card_Amounts : DeckBuilding_Card
{
    SceneObject m_unavailableOverlay = null!, newMark = null!;
    UILocLabelTextMesh reasonLabel = null!;

    /// <summary>Builds the tile in a cell of the size <see cref="Shelf.CellSize"/>.</summary>
    internal static DeckBuilding_Card_Amounts AddTo(SceneObject cell)
    {
        cell.AddCustomPainting(Shelf.PaintBoard, 24, "Board").Area.FillPart(Vector2.Zero, new(1, 0), 0, 8, 0, -50);
        var cardArea = cell.AddArea("Stand");
        cardArea.Place(new(0.5f, 1), new(0, -14), Shelf.CardSize);
        cardArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        return cell.Add<DeckBuilding_Card_Amounts>(tile =>
        {
            tile.shortCard = ShortCard.AddTo(cardArea.Object);
            var shade = cardArea.Object.AddCustomPainting(Shelf.PaintShade, 8, "Shade");
            shade.Area.Fill();
            tile.m_unavailableOverlay = shade.Object;
            var ribbon = cardArea.Object.AddCloth(Palette.Red);
            ribbon.Area.Place(Vector2.One, new(-44, -14), new(126, 42), new(0.5f));
            ribbon.Object.LocalAngles = new(0, 0, -14);
            ribbon.Object.AddLabel(LocIDs.RewardOpening_New, TextStyle.Caption with { Size = 27 })
                .Area.Fill(6, 2, 6, 2);
            tile.newMark = ribbon.Object;
            tile.m_amountText = AddPaperLabel(cell, "Amount", Shelf.PaintAmountPaper, 82, 32);
            tile.reasonLabel = AddPaperLabel(cell, "Reason", Shelf.PaintReasonPaper, 214, 27);
        });
    }

    public override void Refresh(UI_CardData? uiCardData, int amount, int numOwned)
    {
        if (uiCardData is null)
            return;
        base.Refresh(uiCardData, amount, numOwned);
        var isUnavailable = amount is (int)DeckBuilding_CardDisplayManager.CardAmount.NoMoreCards
            or (int)DeckBuilding_CardDisplayManager.CardAmount.DeckLimitReached;
        m_availableToDrag = !isUnavailable;
        m_unavailableOverlay.SetActive(isUnavailable);
        newMark.SetActive(CardService.instance.GetInventoryCard(uiCardData.Card.currentId.id) is { } inventoryCard
            && NewCards.Contains(inventoryCard));
        reasonLabel.Object.Parent!.SetActive(isUnavailable);
        m_amountText!.Object.Parent!.SetActive(!isUnavailable);
        if (isUnavailable)
            reasonLabel.Set(amount == (int)DeckBuilding_CardDisplayManager.CardAmount.NoMoreCards
                ? LocIDs.DeckBuilding_NoMoreCards : LocIDs.DeckBuilding_DeckLimitReached);
    }

    static UILocLabelTextMesh AddPaperLabel(SceneObject cell, string name,
        Action<SkiaSharp.SKCanvas, SkiaSharp.SKRect> paint, float width, float textSize)
    {
        var paper = cell.AddCustomPainting(paint, 10, name);
        paper.Area.Place(new(0.5f, 0), new(0, 7), new(width, 44));
        var label = paper.Object.AddLabel(0, TextStyle.Body with { Size = textSize });
        label.Area.Fill(2, 0, 2);
        return label;
    }
}
