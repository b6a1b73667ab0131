/*
 * Shows one card with either the number of copies owned or the price of forging it. AddTo builds
 * all the parts once, and the refresh methods then only switch them on or off and change texts and
 * materials. Refresh handles the amount and the gold mark; RefreshWithCardCraftingEffects calls it
 * first and adds the material, glow and price. Taps are passed on through OnTapAction.
 */
using Korvu.Engine.Text;
using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.Armoury;

/// <summary>A card in the armoury. Cards that the player does not own look like bare metal.</summary>
public sealed class Armory_Card : DeckBuilding_Card
{
    /// <summary>
    /// The card starts 16 below the top of the cell and ends at 296, which leaves 54 of the 350 for
    /// the paper or plate underneath. A price plate, 46 high and 8 above the bottom, fits exactly.
    /// </summary>
    public static readonly Vector2 CellSize = new(216, 350), CardSize = new(198, 280);

    readonly Material m_canCraftMat = UnownedCardMaterials.Affordable,
        m_notOwnedMat = UnownedCardMaterials.Unaffordable,
        m_canCraftFoilMat = UnownedCardMaterials.AffordableFoil,
        m_notOwnedFoilMat = UnownedCardMaterials.UnaffordableFoil;
    SceneObject? glow, affordablePricePlate, unaffordablePricePlate, goldVersionPlate;

    public event Action<Armory_Card>? OnTapAction;

    internal static Armory_Card AddTo(SceneObject parent)
    {
        var cell = parent.AddArea("Card");
        cell.SizeDelta = CellSize;
        var cardArea = cell.Object.AddArea("Stand");
        cardArea.Place(anchor: new(0.5f, 1), position: new(0, -16), CardSize, pivot: new(0.5f, 1));
        return cell.Object.Add<Armory_Card>(tile =>
        {
            // The stroke reaches 12 past the card's edge and the blur spreads it further, so the
            // painting needs the overhang to avoid being cut off.
            tile.glow = cardArea.Object.AddCustomPainting(static (canvas, area) =>
            {
                using var cardOutline = Skia.RoundRect(area, radius: 20);
                canvas.StrokeBlurred(cardOutline, Skia.Hex("#FF8A2A"), width: 24, blurSigma: 10);
            }, overhang: 40, name: "Glow").Object;
            RectTransform.Of(tile.glow).Fill();
            // An invisible image that covers the card and serves as its click area.
            cardArea.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
            tile.compactCard = CompactCard.AddTo(cardArea.Object);
            var goldVersionPlate = cardArea.Object.AddPlate(Tone.Gold);
            goldVersionPlate.Area.Place(anchor: Vector2.One, position: new(2, 6), size: new(124, 42));
            goldVersionPlate.Object.AddLabel(LocIDs.Armory_Foil, TextStyle.Caption).Area.Fill(left: 12, right: 12);
            tile.goldVersionPlate = goldVersionPlate.Object;
            var amountPaper = cell.Object.AddPaper();
            amountPaper.Area.Place(anchor: new(0.5f, 0), position: new(0, 6), size: new(82, 46), pivot: new(0.5f, 0));
            tile.m_amountText = amountPaper.Object.AddText("", TextStyle.Body);
            // The two price plates share one place, which also overlaps the amount paper.
            // RefreshWithCardCraftingEffects shows at most one plate, and only for cards that are
            // not owned, when the paper is hidden.
            tile.affordablePricePlate = AddPricePlate("#E8642A", Color.White);
            tile.unaffordablePricePlate = AddPricePlate("#3F4668", Color.Parse("#D4DCF4"));

            SceneObject AddPricePlate(string plateColor, Color textColor)
            {
                var plate = cell.Object.AddPainting(new WoodBoard(Color.Parse(plateColor))
                {
                    CornerRadius = 14, Thickness = 4, ShadowSize = 6,
                }, "Price");
                plate.Area.Place(anchor: new(0.5f, 0), position: new(0, 8), size: new(150, 46), pivot: new(0.5f, 0));
                plate.Object.AddEssenceIcon()
                    .Area.Place(anchor: new(0, 0.5f), position: new(26, 0), size: new(34, 34), pivot: new(0.5f));
                plate.Object.AddText("", TextStyle.Caption with { Size = 36, Color = textColor }, TextAlignment.Center)
                    .Area.Fill(left: 44, bottom: 2, right: 8, top: 2);
                return plate.Object;
            }
        });
    }

    /// <summary>
    /// With null data the tile keeps what it showed before.
    /// </summary>
    public override void Refresh(UI_CardData? uiCardData, int amount, int numOwned)
    {
        if (uiCardData is null)
            return;
        base.Refresh(uiCardData, amount, numOwned);
        // The parent of the text is its paper, so both vanish together. The number owned decides
        // this, not the amount.
        m_amountText?.Object.Parent!.SetActive(numOwned > 0);
        // The metal look of unowned cards hides their colours, so a plate marks the gold versions.
        goldVersionPlate?.SetActive(numOwned == 0 && uiCardData.Card.currentId.isGold);
    }

    public void RefreshWithCardCraftingEffects(UI_CardData? uiCardData, int amount, int numOwned)
    {
        // Refresh ignores null by itself, so the check can follow the call.
        Refresh(uiCardData, amount, numOwned);
        if (uiCardData is null)
            return;
        var id = uiCardData.Card.currentId;
        // The basic cards come with their discipline and cannot be forged.
        var (isOwned, isForgeable) = (numOwned > 0, !uiCardData.Card.IsBaseDiscpline);
        // Basic cards are never affordable here, and the service is not even asked about them.
        var isAffordable = isForgeable && CardService.instance.CanAffordToCraftCard(id);
        // Null stands for the card's normal look. A gold card that is not owned and costs too much
        // gets m_notOwnedFoilMat, while a basic card that is not owned gets m_notOwnedMat or its
        // foil version, without a glow or a price.
        compactCard?.SetMaterial(isOwned ? null
            : id.isGold ? isAffordable ? m_canCraftFoilMat : m_notOwnedFoilMat
            : isAffordable ? m_canCraftMat : m_notOwnedMat);
        glow?.SetActive(!isOwned && isAffordable);
        UpdatePricePlate(affordablePricePlate, !isOwned && isAffordable);
        UpdatePricePlate(unaffordablePricePlate, !isOwned && isForgeable && !isAffordable);

        void UpdatePricePlate(SceneObject? plate, bool isVisible)
        {
            plate?.SetActive(isVisible);
            // The price is looked up only for a visible plate, and depends on whether the card is
            // gold.
            if (isVisible && CardService.instance.GetCardForgingData(id.id) is { } prices)
                plate?.GetInChildren<UILocLabelTextMesh>(includeInactive: true)!
                    .SetTextDirectly(LocManager.FormatNumber(prices.GetForgingCost(id.isGold)));
        }
    }

    public void OnTap() => OnTapAction?.Invoke(this);
}
