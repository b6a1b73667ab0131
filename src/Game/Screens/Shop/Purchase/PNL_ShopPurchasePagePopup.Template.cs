using Korvu.Engine.Effects;
using Korvu.Engine.Inputs;
using Korvu.Utilities;

namespace Korvu.Game.Screens.Shop;

// The popup shows a large picture of the item on the left, and its description and price on the right.
public partial class PNL_ShopPurchasePagePopup
{
    /// <summary>The size of the paper on the right, which contains the description.</summary>
    protected const float PaperWidth = 620, PaperHeight = 470;

    const float HeadingHeight = 76;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ShopPurchasePagePopup>(Hub_UIPanelIds.Shop_PurchasePagePopup, static panel =>
        {
            var paper = AddParts(panel);
            RectTransform.Of(paper).SizeDelta = new(PaperWidth, PaperHeight + 76);
            panel.bundleContents = BundleContents.AddTo(paper);
        });

    /// <returns>The paper with the description.</returns>
    protected static SceneObject AddParts(PNL_ShopPurchasePagePopup panel)
    {
        var area = panel.AddPopupArea(new(1280, 800));
        panel.Object.Find("Scrim")!.Add<Button>().OnClick += panel.UI_OnBackgroundPressed;
        var board = area.AddFrame(Palette.Wine).Object;
        RectTransform.Of(board).Fill();
        board.AddCloseButton(panel.UI_OnCloseButtonPressed);

        var light = board.AddCustomPainting(static (canvas, area) =>
        {
            canvas.DrawGlow(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFC83A"), 0.8f);
            canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFB02A"), 16, 0.5f);
        }, name: "Light");
        light.Area.Place(new(0, 1), new(310, -350), new(580), new(0.5f));
        light.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 5));
        panel.itemImage = board.AddPainting(new DefaultItemPicture(), "Picture");
        panel.itemImage.IsRaycastTarget = false;
        panel.itemImage.Area.Place(new(0, 1), new(310, -574), new(440, 500), new(0.5f, 0));
        panel.lowerTitle = board.AddTitleBand(0, Palette.Rose);
        panel.lowerTitle.Background.FillPart(new(0, 1), Vector2.One, 250, -58, 250, -40);
        panel.amountLabel = board.AddText("", TextStyle.Number with { Size = 90 });
        panel.amountLabel.Area.Place(new(0, 1), new(310, -560), new(360, 100), new(0.5f));
        var namePaper = board.AddPaper(Palette.Sunny);
        namePaper.IsRaycastTarget = false;
        namePaper.Area.Place(new(0, 1), new(310, -596), new(440, 72), new(0.5f));
        panel.upperTitle = namePaper.Object.AddLabel(0, TextStyle.Heading with { Size = 44 });
        panel.upperTitle.Area.Fill(16, 2, 16, 2);

        var paper = board.AddTray();
        paper.Area.Place(Vector2.One, new(-50, -96), new(PaperWidth, PaperHeight));
        panel.descriptionHeading = paper.Object.AddLabel(0, TextStyle.Heading);
        panel.descriptionHeading.Area.FillPart(new(0, 1), Vector2.One, 30, -72, 30, 12);
        panel.descriptionBody = paper.Object.AddLabel(0, TextStyle.PopupText with { Size = 42 });
        panel.descriptionBody.Area.Fill(34, 24, 34, HeadingHeight);

        AddPlayerBalance(panel, board);
        AddBuyButton(panel, board);
        panel.purchaseAnimation = UI_ShopPurchasePageAnimation.AddTo(panel.Object);
        return paper.Object;
    }

    static void AddPlayerBalance(PNL_ShopPurchasePagePopup panel, SceneObject board)
    {
        panel.balanceText = board.AddBalance(Skia.DrawCoin);
        panel.balanceText.Background.Place(Vector2.Zero, new(90, 44), new(240, 80));
    }

    static void AddBuyButton(PNL_ShopPurchasePagePopup panel, SceneObject board)
    {
        panel.buyButton = board.AddCustomButton(Tone.Gold, null, out var content).WithShortcut(Key.Enter);
        panel.buyButton.Area.Place(new(1, 0), new(-90, -34), new(540, 164));
        panel.buyButtonItemLabel = content.AddLabel(0, TextStyle.Button with { Size = 50 });
        panel.buyButtonItemLabel.Area.FillPart(new(0, 1), Vector2.One, 26, -74, 26, 0);
        panel.buyButtonItemLabel.WordSpacing = 14;
        var pricePaper = content.AddPaper();
        pricePaper.IsRaycastTarget = false;
        pricePaper.Area.FillPart(Vector2.Zero, new(1, 0), 90, 12, 90, -74);
        pricePaper.Object.AddCoin().Area.Place(new(0, 0.5f), new(0, 0), new(70), new(0.5f));
        panel.priceLabel =
            pricePaper.Object.AddLabel(0, TextStyle.Heading with { Size = 44, Color = UI_Shop_Item.PriceColor });
        panel.priceLabel.Area.Fill(40, 0, 10);
        var redPaper = pricePaper.Object.AddPainting(new PaperSheet(Color.Parse("#FF9A8A")), "NotEnough");
        redPaper.IsRaycastTarget = false;
        redPaper.Area.Fill(0, 0, 0, 0);
        redPaper.Object.AddCustomPainting(static (canvas, area) =>
        {
            canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2);
            using var strikethrough = Skia.Line(new(area.Left, area.Bottom), new(area.Right, area.Top));
            canvas.Stroke(strikethrough, Skia.Ink, 15);
            canvas.Stroke(strikethrough, Skia.Hex("#F0384A"), 8);
        }, 14, "Coin").Area.Place(new(0, 0.5f), new(0, 0), new(70), new(0.5f));
        panel.notEnoughCurrencyLabel =
            redPaper.Object.AddLabel(0, TextStyle.Heading with { Size = 44, Color = Color.Parse("#8E1424") });
        panel.notEnoughCurrencyLabel.Area.Fill(40, 0, 10);
        panel.notEnoughZozoveState = redPaper.Object;

        var sparks = panel.buyButton.Object.AddArea("Sparks");
        sparks.Fill();
        sparks.Object.Add<ParticleSystem>(static particles =>
        {
            (particles.Loops, particles.ParticlesPerSecond, particles.Lifetime, particles.Speed, particles.Size) =
                (true, 30, (0.5f, 1), (120, 320), (20, 46));
            (particles.Pictures, particles.Colors, particles.Glow) =
                ([ParticlePictures.Star], [Color.Parse("#FFE38A"), Color.Parse("#FFF8DC")], 0.6f);
        });
        panel.onBuyParticles = sparks.Object;
    }
}
