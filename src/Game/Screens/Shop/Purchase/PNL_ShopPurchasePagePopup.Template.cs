/*
 * Builds the widget tree of the shop's purchase popup and stores the widgets in fields that the
 * other half of the class fills. The Template callback first runs AddSharedWidgets, which creates
 * the frame, picture, titles, description tray, balance, buy button and flight animation. It
 * returns the tray, so that a caller can resize it or add content of its own, as the bundle
 * pictures are here. Labels are created with text id 0 or an empty text, and Setup must run before
 * they show an item.
 */
using Korvu.Engine.Effects;
using Korvu.Engine.Inputs;
using Korvu.Utilities;

namespace Korvu.Game.Screens.Shop;

public partial class PNL_ShopPurchasePagePopup
{
    /// <summary>
    /// Top margin of the description body inside the tray. The heading ends 72 below the tray's top
    /// edge, so 76 leaves a gap of 4. UpdateDescription adds the height of the bundle pictures to
    /// this value.
    /// </summary>
    const float DescriptionTop = 76;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_ShopPurchasePagePopup>(Hub_UIPanelIds.Shop_PurchasePagePopup, static panel =>
        {
            var descriptionTray = AddSharedWidgets(panel);
            // This page needs a taller tray than the shared 470, because bundle pictures may sit
            // between heading and body. The position set in AddSharedWidgets stays as it is.
            RectTransform.Of(descriptionTray).SizeDelta = new(620, 546);
            panel.bundleItemPictures = BundleItemPictures.AddTo(descriptionTray);
        });

    /// <summary>Adds the widgets that <see cref="PNL_SubCategoryPurchasePage"/> has as well.</summary>
    protected static SceneObject AddSharedWidgets(PNL_ShopPurchasePagePopup panel)
    {
        var popupArea = panel.AddContentRoot(new(1280, 800));
        // Relies on a child named Scrim being there by now, so this must stay after
        // AddContentRoot.
        panel.Object.Find("Scrim")!.Add<Button>().OnClick += panel.UI_OnBackgroundPressed;
        var frame = popupArea.AddFrame(Palette.Wine).Object;
        RectTransform.Of(frame).Fill();
        frame.AddCloseButton(panel.UI_OnCloseButtonPressed);

        var light = frame.AddCustomPainting(static (canvas, area) =>
        {
            canvas.DrawGlow(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFC83A"), strength: 0.8f);
            canvas.DrawRays(area.MidX, area.MidY, area.Width / 2, Skia.Hex("#FFB02A"),
                rayCount: 16, strength: 0.5f);
        }, name: "Light");
        light.Area.Place(anchor: new(0, 1), position: new(310, -350), size: new(580), pivot: new(0.5f));
        light.Object.Add<SlowRotate>(static rotation => rotation.direction = new(0, 0, 5));
        panel.itemImage = frame.AddPainting(new DefaultItemPicture(), "Picture");
        // The picture must not catch pointer input, since it is decoration that covers a large
        // part of the frame.
        panel.itemImage.IsRaycastTarget = false;
        panel.itemImage.Area.Place(
            anchor: new(0, 1), position: new(310, -574), size: new(440, 500), pivot: new(0.5f, 0));
        panel.lowerTitle = frame.AddTitleOnBand(titleId: 0, Palette.Rose);
        // Both anchors lie on the frame's top edge, so the margins count from there: the band
        // reaches from 40 above the edge to 58 below it and is 98 high.
        panel.lowerTitle.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 250,
            bottom: -58, right: 250, top: -40);
        panel.amountLabel = frame.AddText("", TextStyle.Number with { Size = 90 });
        panel.amountLabel.Area.Place(
            anchor: new(0, 1), position: new(310, -560), size: new(360, 100), pivot: new(0.5f));
        var namePaper = frame.AddPaper(Palette.PaleYellow);
        namePaper.IsRaycastTarget = false;
        // The paper spans 560 to 632 below the frame's top, and the picture ends at 574, so the
        // two overlap by 14.
        namePaper.Area.Place(anchor: new(0, 1), position: new(310, -596), size: new(440, 72), pivot: new(0.5f));
        // UpdateTitles hides the parent of this label to remove the paper along with the text, so
        // the label has to stay a direct child of the paper.
        panel.upperTitle = namePaper.Object.AddLabel(textId: 0, TextStyle.PaperTitle with { Size = 44 });
        panel.upperTitle.Area.Fill(left: 16, bottom: 2, right: 16, top: 2);

        var descriptionTray = frame.AddTray();
        descriptionTray.Area.Place(anchor: Vector2.One, position: new(-50, -96), size: new(620, 470));
        panel.descriptionHeading = descriptionTray.Object.AddLabel(textId: 0, TextStyle.PaperTitle);
        panel.descriptionHeading.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 30,
            bottom: -72, right: 30, top: 12);
        panel.descriptionBody = descriptionTray.Object.AddLabel(textId: 0, TextStyle.PopupText with { Size = 42 });
        panel.descriptionBody.Area.Fill(left: 34, bottom: 24, right: 34, top: DescriptionTop);

        AddPlayerBalance(panel, frame);
        AddBuyButton(panel, frame);
        panel.purchaseAnimation = UI_ShopPurchasePageAnimation.AddTo(panel.Object);
        return descriptionTray.Object;
    }

    static void AddPlayerBalance(PNL_ShopPurchasePagePopup panel, SceneObject frame)
    {
        panel.balanceLabel = frame.AddBalance(Skia.DrawCoin);
        panel.balanceLabel.ParentArea.Place(anchor: Vector2.Zero, position: new(90, 44), size: new(240, 80));
    }

    static void AddBuyButton(PNL_ShopPurchasePagePopup panel, SceneObject frame)
    {
        // No click handler is given here because OnInit subscribes UI_BuyButtonPressed.
        panel.buyButton = frame.AddCustomButton(Tone.Gold, onClick: null, out var face).WithShortcut(Key.Enter);
        panel.buyButton.Area.Place(anchor: new(1, 0), position: new(-90, -34), size: new(540, 164));
        panel.buyButtonItemLabel = face.AddLabel(textId: 0, TextStyle.Button with { Size = 50 });
        panel.buyButtonItemLabel.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 26,
            bottom: -74, right: 26, top: 0);
        panel.buyButtonItemLabel.WordSpacing = 14;
        var pricePaper = face.AddPaper();
        pricePaper.IsRaycastTarget = false;
        pricePaper.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 90, bottom: 12, right: 90, top: -74);
        pricePaper.Object.AddCoin().Area.Place(
            anchor: new(0, 0.5f), position: new(0, 0), size: new(70), pivot: new(0.5f));
        panel.priceLabel =
            pricePaper.Object.AddLabel(textId: 0,
                TextStyle.PaperTitle with { Size = 44, Color = UI_Shop_Item.PriceColor });
        panel.priceLabel.Area.Fill(left: 40, bottom: 0, right: 10);
        // Covers the normal price completely while active, so UpdatePrice can switch to the "not
        // enough" look by activating one object and leave the price label beneath alone.
        var redPaper = pricePaper.Object.AddPainting(new PaperSheet(Color.Parse("#FF9A8A")), "NotEnough");
        redPaper.IsRaycastTarget = false;
        redPaper.Area.Fill();
        redPaper.Object.AddCustomPainting(static (canvas, area) =>
        {
            canvas.DrawCoin(area.MidX, area.MidY, area.Width / 2);
            using var strikethrough = Skia.Line(new(area.Left, area.Bottom), new(area.Right, area.Top));
            // The wide dark stroke goes first and the narrower red one on top, which leaves a dark
            // rim of (15 - 8) / 2 = 3.5 on both sides.
            canvas.Stroke(strikethrough, Skia.Ink, width: 15);
            canvas.Stroke(strikethrough, Skia.Hex("#F0384A"), width: 8);
        }, overhang: 14, "Coin").Area.Place(
            anchor: new(0, 0.5f), position: new(0, 0), size: new(70), pivot: new(0.5f));
        panel.notEnoughCurrencyLabel =
            redPaper.Object.AddLabel(textId: 0,
                TextStyle.PaperTitle with { Size = 44, Color = Color.Parse("#8E1424") });
        panel.notEnoughCurrencyLabel.Area.Fill(left: 40, bottom: 0, right: 10);
        panel.notEnoughZozoveState = redPaper.Object;

        // The sparks loop for as long as their object is active. OnEnable turns it off, pressing
        // the buy button turns it on, and ItemPurchased turns it off again.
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
