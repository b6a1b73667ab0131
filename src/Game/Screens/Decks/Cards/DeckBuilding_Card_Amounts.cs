/*
 * Builds and refreshes one cell of the card shelf, with a board, a card, a dark overlay, a ribbon
 * for new cards and two paper labels. AddTo creates all the parts once, and Refresh then chooses
 * which of them are visible. The amount given to Refresh is either a number of copies or a reason
 * code, and this decides between a card with its count and a darkened card with a reason that
 * cannot be dragged.
 */
using SkiaSharp;
using static Korvu.Game.Screens.Decks.DeckBuilding_CardDisplayManager;

namespace Korvu.Game.Screens.Decks;

/// <summary>A card that the player can add to the deck.</summary>
public sealed class DeckBuilding_Card_Amounts : DeckBuilding_Card
{
    SceneObject m_unavailableOverlay = null!, newCardRibbon = null!;
    UILocLabelTextMesh limitReasonLabel = null!;

    internal static DeckBuilding_Card_Amounts AddTo(SceneObject cell)
    {
        var shelfBoard = cell.AddCustomPainting(ShelfPainter.PaintBoard, overhang: 24, "Board");
        // Both anchors lie on the cell's bottom edge, so the negative top margin puts the top of
        // the board above it: the board reaches from 8 to 50 and is 42 high.
        shelfBoard.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), bottom: 8, top: -50);
        var cardArea = cell.AddArea("Stand");
        cardArea.Place(new(0.5f, 1), new(0, -14), ShelfPainter.CardSize);
        // The image is invisible and is there only to receive touches on the card.
        cardArea.Object.Add<Image>(static touchArea => touchArea.Color = Color.Clear);
        return cell.Add<DeckBuilding_Card_Amounts>(tile =>
        {
            tile.compactCard = CompactCard.AddTo(cardArea.Object);
            var overlay = cardArea.Object.AddCustomPainting(ShelfPainter.PaintUnavailableOverlay,
                overhang: 8, "Overlay");
            overlay.Area.Fill();
            tile.m_unavailableOverlay = overlay.Object;
            var ribbon = cardArea.Object.AddCloth(Palette.Red);
            ribbon.Area.Place(Vector2.One, new(-44, -14), new(126, 42), new(0.5f));
            ribbon.Object.LocalAngles = new(0, 0, -14);
            ribbon.Object.AddLabel(LocIDs.RewardOpening_New, TextStyle.Caption with { Size = 27 })
                .Area.Fill(left: 6, bottom: 2, right: 6, top: 2);
            tile.newCardRibbon = ribbon.Object;
            // The count and the reason are placed at the same spot, so Refresh must never show
            // both.
            tile.m_amountText = AddPaperLabel(cell, "Amount", ShelfPainter.PaintCopyCountPaper,
                width: 82, textSize: 32);
            tile.limitReasonLabel =
                AddPaperLabel(cell, "Reason", ShelfPainter.PaintNoticePaper, width: 214, textSize: 27);
        });
    }

    public override void Refresh(UI_CardData? uiCardData, int amount, int numOwned)
    {
        // Null leaves the cell as it was, with its previous card and labels.
        if (uiCardData is null)
            return;
        base.Refresh(uiCardData, amount, numOwned);
        // A negative amount is not a number of cards, but the reason why no more copies can be added to the deck.
        var isUnavailable = (CardAmount)amount is CardAmount.NoMoreCards or CardAmount.DeckLimitReached;
        // The drag manager reads this flag before it starts a drag. A tap does not depend on it,
        // so the details of an unavailable card can still be opened.
        m_availableToDrag = !isUnavailable;
        m_unavailableOverlay.SetActive(isUnavailable);
        // A card without an entry in the inventory gets no ribbon.
        newCardRibbon.SetActive(
            CardService.instance.GetInventoryCard(uiCardData.Card.currentId.id) is { } inventoryCard
            && NewCards.Contains(inventoryCard));
        limitReasonLabel.ParentArea.Object.SetActive(isUnavailable);
        m_amountText!.ParentArea.Object.SetActive(!isUnavailable);
        if (isUnavailable)
            limitReasonLabel.Set((CardAmount)amount == CardAmount.NoMoreCards
                ? LocIDs.DeckBuilding_NoMoreCards : LocIDs.DeckBuilding_DeckLimitReached);
    }

    /// <summary>
    /// Returns the label and not its paper. Refresh reaches the paper through ParentArea, so that
    /// paper and text are shown or hidden together.
    /// </summary>
    static UILocLabelTextMesh AddPaperLabel(SceneObject cell, string name,
        Action<SKCanvas, SKRect> paintPaper, float width, float textSize)
    {
        var paper = cell.AddCustomPainting(paintPaper, overhang: 10, name);
        paper.Area.Place(new(0.5f, 0), new(0, 7), new(width, 44));
        var label = paper.Object.AddLabel(textId: 0, TextStyle.Body with { Size = textSize });
        label.Area.Fill(left: 2, right: 2);
        return label;
    }
}
