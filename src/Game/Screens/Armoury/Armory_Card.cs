using Korvu.Engine.Text;
using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.Armoury;

/// <summary>
/// A card in the armoury. Cards that the player does not own look like bare metal and show their price.
/// </summary>
public sealed class Armory_Card : DeckBuilding_Card
{
    /// <summary>The size of a card with the price below it, and of the card alone.</summary>
    public static readonly Vector2 CellSize = new(216, 350), Size = new(198, 280);

    readonly Material m_canCraftMat = UnownedCardMaterials.Affordable,
        m_notOwnedMat = UnownedCardMaterials.Unaffordable,
        m_canCraftFoilMat = UnownedCardMaterials.AffordableFoil,
        m_notOwnedFoilMat = UnownedCardMaterials.UnaffordableFoil;
    SceneObject? glow, affordablePrice, unaffordablePrice, goldMark;

    public event Action<Armory_Card>? OnTapAction;

    internal static Armory_Card AddTo(SceneObject rack)
    {
        var cell = rack.AddArea("Card");
        cell.SizeDelta = CellSize;
        var stand = cell.Object.AddArea("Stand");
        stand.Place(new(0.5f, 1), new(0, -16), Size, new(0.5f, 1));
        return cell.Object.Add<Armory_Card>(tile =>
        {
            tile.glow = stand.Object.AddCustomPainting(static (canvas, area) =>
            {
                using var card = Skia.RoundRect(area, 20);
                canvas.StrokeBlurred(card, Skia.Hex("#FF8A2A"), 24, 10);
            }, 40, "Glow").Object;
            RectTransform.Of(tile.glow).Fill();
            stand.Object.Add<Image>(static clickArea => clickArea.Color = Color.Clear);
            tile.compactCard = CompactCard.AddTo(stand.Object);
            var mark = stand.Object.AddPlate(Tone.Gold);
            mark.Area.Place(Vector2.One, new(2, 6), new(124, 42));
            mark.Object.AddLabel(LocIDs.Armory_Foil, TextStyle.Caption).Area.Fill(12, 0, 12, 0);
            tile.goldMark = mark.Object;
            var amountPaper = cell.Object.AddPaper();
            amountPaper.Area.Place(new(0.5f, 0), new(0, 6), new(82, 46), new(0.5f, 0));
            tile.m_amountText = amountPaper.Object.AddLabel(0, TextStyle.Body);
            tile.affordablePrice = AddPrice("#E8642A", Color.White);
            tile.unaffordablePrice = AddPrice("#3F4668", Color.Parse("#D4DCF4"));

            SceneObject AddPrice(string plateColor, Color textColor)
            {
                var plate = cell.Object.AddPainting(new WoodBoard(Color.Parse(plateColor))
                {
                    CornerRadius = 14, Thickness = 4, ShadowSize = 6,
                }, "Price");
                plate.Area.Place(new(0.5f, 0), new(0, 8), new(150, 46), new(0.5f, 0));
                plate.Object.AddEssence()
                    .Area.Place(new(0, 0.5f), new(26, 0), new(34, 34), new(0.5f));
                plate.Object.AddText("", TextStyle.Caption with { Size = 36, Color = textColor }, TextAlignment.Center)
                    .Area.Fill(44, 2, 8, 2);
                return plate.Object;
            }
        });
    }

    public override void Refresh(UI_CardData? uiCardData, int amount, int numOwned)
    {
        if (uiCardData is null)
            return;
        base.Refresh(uiCardData, amount, numOwned);
        m_amountText?.Object.Parent!.SetActive(numOwned > 0);
        // Cards that the player does not own all look like metal. A mark shows which ones are gold (foil) cards.
        goldMark?.SetActive(numOwned == 0 && uiCardData.Card.currentId.isGold);
    }

    public void RefreshWithCardCraftingEffects(UI_CardData? uiCardData, int amount, int numOwned)
    {
        Refresh(uiCardData, amount, numOwned);
        if (uiCardData is null)
            return;
        var id = uiCardData.Card.currentId;
        // The player gets the basic cards together with their discipline, and cannot forge them.
        var (isOwned, isForgeable) = (numOwned > 0, !uiCardData.Card.IsBaseDiscpline);
        var isAffordable = isForgeable && CardService.instance.CanAffordToCraftCard(id);
        compactCard?.SetMaterial(isOwned ? null
            : id.isGold ? isAffordable ? m_canCraftFoilMat : m_notOwnedFoilMat
            : isAffordable ? m_canCraftMat : m_notOwnedMat);
        glow?.SetActive(!isOwned && isAffordable);
        ShowPrice(affordablePrice, !isOwned && isAffordable);
        ShowPrice(unaffordablePrice, !isOwned && isForgeable && !isAffordable);

        void ShowPrice(SceneObject? plate, bool isShown)
        {
            plate?.SetActive(isShown);
            if (isShown && CardService.instance.GetCardForgingData(id.id) is { } prices)
                plate?.GetInChildren<UILocLabelTextMesh>(true)!
                    .SetTextDirectly(LocManager.FormatNumber(prices.GetForgingCost(id.isGold)));
        }
    }

    public void OnTap() => OnTapAction?.Invoke(this);
}
