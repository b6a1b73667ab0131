/*
 * Extends the base tile with a trait display and builds the leaning, glowing copy of a card that
 * is shown during a drag.
 */
using Korvu.Game.Screens.Collection;

namespace Korvu.Game.Screens.Decks;

public class DeckBuilding_Card : DeckBuilding_CardBase
{
    public PF_TraitDisplay? traitDisplay { get; set; }

    public override void Refresh(UI_CardData? uiCardData, int amount, int numOwned)
    {
        // Null leaves the tile showing its previous card, because the base method reads the card's
        // id from the data.
        if (uiCardData is not null)
            base.Refresh(uiCardData, amount, numOwned);
    }

    public void RefreshTraitDisplay(UI_CardData data)
    {
        if (data.Set is { } set)
            traitDisplay?.Setup(set);
    }

    /// <summary>Adds the copy of a dragged card that follows the pointer.</summary>
    internal static DeckBuilding_Card AddDraggedCard(SceneObject parent)
    {
        var dragArea = parent.AddArea("Dragged");
        dragArea.Place(new(0.5f), position: default, new(252, 356), pivot: new(0.5f));
        return dragArea.Object.Add<DeckBuilding_Card>(card =>
        {
            // The copy lies under the pointer, so it must let raycasts through to whatever is
            // below it.
            dragArea.Object.Add<CanvasGroup>(static group => group.BlocksRaycasts = false);
            var tiltedArea = dragArea.Object.AddArea("Lean");
            tiltedArea.Fill();
            tiltedArea.Object.LocalAngles = new(0, 0, -6);
            tiltedArea.Object.AddCustomPainting(ShelfPainter.PaintGlow, overhang: 60, "Halo").Area.Fill();
            card.compactCard = CompactCard.AddTo(tiltedArea.Object);
            // The copy starts hidden and appears only when something activates it, as a drag does.
            dragArea.Object.SetActive(false);
        });
    }
}
