/*
 * Builds the shop screen in code: the scenery, the scrolling list of items, the arrows, the title,
 * the back button and the input blocker. Template hands the new panel to the Add methods, which
 * store the objects that PNL_Shop needs later in its fields, such as itemList, contentContainer
 * and the arrows. The list starts without items, which PopulateShopUI adds as categories. The
 * order of the calls is the order of the children, so it also decides which objects lie over
 * others.
 */
using Korvu.Engine.Effects;
using Korvu.Game.Screens.MainMenu;

namespace Korvu.Game.Screens.Shop;

public sealed partial class PNL_Shop
{
    /// <summary>
    /// The left edge of the item list. The wooden post and the left arrow are placed relative to
    /// it, so they move along when it changes.
    /// </summary>
    const float ItemAreaX = 430;

    public static UIPanelReference Template => UIPanelReference.Create<PNL_Shop>(Hub_UIPanelIds.Shop, static panel =>
    {
        var screen = panel.Object;
        // Reaches 60 units beyond the left and right edges of the screen, as do the counter, the
        // awning and the blocker.
        screen.AddPainting(new ShopBackground()).Area.Fill(-60, 0, -60, 0);
        Scenery.AddPetals(screen);
        AddShopkeeper(panel);
        AddCounterWithItems(panel);
        AddWoodenPost(screen);
        AddDumplings(screen);
        AddSpeechBubble(screen);
        // Lies 500 units from the left edge, 70 inside the item list, while the right arrow lies
        // 60 units inside the right edge.
        panel.leftArrow = AddScrollArrow(panel, -1, new(0, 1), ItemAreaX + 70);
        panel.rightArrow = AddScrollArrow(panel, 1, Vector2.One, -60);
        var awning = screen.AddPainting(new ShopAwning());
        awning.IsRaycastTarget = false;
        awning.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, -60, -124, -60, 0);
        // Each entry is x, y, width and icon. The height is 1.12 times the width, so a lantern 76
        // wide is about 85 high.
        foreach (var (x, y, size, icon) in (ReadOnlySpan<(float, float, float, string)>)
            [(34, 150, 76, "paw-print"), (340, 150, 70, "")])
            screen.AddLantern(Palette.Rose, icon).Area.PlaceTopLeft(x, y, size, size * 1.12f);
        var title = screen.AddWoodBoard(Palette.Lacquer, hasRivets: true);
        title.Area.PlaceTopLeft(140, 16, 300, 100);
        title.Object.AddLabel(LocIDs.Shop_Title, TextStyle.Title with { Size = 70 }).Area.Fill(26, 6, 26, 6);
        var backButton = screen.AddIconButton("return-arrow", Tone.Plum, panel.UI_GoToMainMenu)
            .WithShortcut(Engine.Inputs.Key.Escape);
        backButton.Area.PlaceTopLeft(24, 16, backButton.Area.SizeDelta.X, backButton.Area.SizeDelta.Y);
        // Added last to lie over everything else, including the back button. Its image is
        // invisible but still catches taps while a purchase is running.
        var blocker = screen.AddArea("Blocker");
        blocker.Fill(-60, 0, -60, 0);
        blocker.Object.Add<Image>(static image => image.Color = Color.Clear);
        panel.buyingItemBlocker = blocker.Object;
    });

    static void AddCounterWithItems(PNL_Shop panel)
    {
        var counter = panel.Object.AddPainting(new ShopCounter());
        counter.IsRaycastTarget = false;
        counter.Area.SetAnchorsAndMargins(Vector2.Zero, Vector2.One, -60, 0, -60, 706);
        var itemArea = panel.Object.AddArea("Items");
        itemArea.SetAnchorsAndMargins(Vector2.Zero, Vector2.One, ItemAreaX, 140, -60, 130);
        itemArea.Object.Add<ClipRect>();
        // The invisible image gives the gaps between items something to hit, so that dragging
        // there also scrolls.
        itemArea.Object.Add<Image>(static image => image.Color = Color.Clear);
        var content = itemArea.Object.AddArea("Content");
        // The width of 100 is only a start, because the row resizes to its children.
        // PNL_Shop.Update compares the resulting width with that of the list to decide whether
        // scrolling is possible.
        content.Place(new(0, 1), default, new(100, 810));
        content.Object.Add<StackLayout>(
            static row => (row.IsRow, row.ResizesToContent, row.Padding) = (true, true, new(24, 0, 0, 0)));
        panel.itemList = itemArea.Object.Add<ScrollView>(
            view => (view.Content, view.ScrollsHorizontally, view.ScrollsVertically) = (content, true, false));
        panel.contentContainer = content.Object;
        // Empty space at the end of the row. The list reaches 60 units beyond the right edge of
        // the screen, so a width of 90 lets the last item scroll to 30 units inside it.
        var spacer = content.Object.AddArea("Spacer");
        spacer.SizeDelta = new(90, 10);
        panel.shopContentSpacer = spacer.Object;
    }

    /// <summary>
    /// A side of -1 makes the left arrow and 1 the right one.
    /// </summary>
    static SceneObject AddScrollArrow(PNL_Shop panel, int side, Vector2 anchor, float x)
    {
        var arrow = panel.Object.AddArrowButton(side, panel.ScrollPage);
        // At this height, the arrows do not cover the texts of the items.
        arrow.Area.Place(anchor, new(x, -579), new(96, 108), new(0.5f));
        // Hidden until PNL_Shop.Update finds something to scroll to on this side.
        arrow.Object.SetActive(false);
        return arrow.Object;
    }

    static void AddShopkeeper(PNL_Shop panel)
    {
        var keeper = panel.Object.AddCutoutPicture("shopkeeper");
        keeper.Area.PlaceTopLeft(-76, 260, 580, 530);
        keeper.Object.Add<RiseAnimation>();
        // Lets the picture receive taps, which the button on it needs.
        keeper.IsRaycastTarget = true;
        keeper.Object.Add<Button>().OnClick += panel.UI_SelectItem;
    }

    static void AddWoodenPost(SceneObject screen)
    {
        var post = screen.AddPainting(new WoodPlanks(Palette.Lacquer, IsUpright: true)
        {
            PlankWidth = 40, CornerRadius = 8, ShadowSize = 14,
        }, "Post");
        post.IsRaycastTarget = false;
        // Both anchors are on the left edge, so the margins put the post between x = 412 and 448,
        // centred on the edge of the item list.
        post.Area.SetAnchorsAndMargins(Vector2.Zero, new(0, 1), ItemAreaX - 18, -20, -ItemAreaX - 18, 60);
    }

    static void AddDumplings(SceneObject screen)
    {
        // The top is 748 minus the size, so both dumplings stand on the same line although their
        // sizes differ: their tops are at 656 and 650.
        foreach (var (x, size) in (ReadOnlySpan<(float, float)>)[(10, 92), (92, 98)])
            screen.AddCutoutPicture("dumpling").Area.PlaceTopLeft(x, 748 - size, size, size);
        AddSteam(screen);
    }

    static void AddSpeechBubble(SceneObject screen)
    {
        var bubble = screen.AddPainting(new ShopSpeechBubble());
        bubble.IsRaycastTarget = false;
        bubble.Area.PlaceTopLeft(20, 800, 404, 142);
        bubble.Object.AddLabel(LocIDs.ShopItem_Zozove_DescriptionBody, TextStyle.Body with { Size = 31 })
            .Area.Fill(16, 6, 16, 6);
    }

    static void AddSteam(SceneObject screen)
    {
        var steam = screen.AddArea("Steam");
        steam.PlaceTopLeft(92, 660, 10, 10);
        // The particles start without speed and drift up through the acceleration alone. At 2.5
        // per second and a life of 2 to 3 seconds, about 6 are visible at once. Prewarming avoids
        // an empty start, and the colour fades in and out so that none appears or vanishes
        // suddenly.
        steam.Object.Add<ParticleSystem>(static particles =>
        {
            (particles.Loops, particles.IsPrewarmed, particles.ParticlesPerSecond, particles.Lifetime,
                particles.Size, particles.Speed) =
                (true, true, 2.5f, (2, 3), (60, 110), 0);
            (particles.EmissionShape, particles.Acceleration, particles.SwaySpeed) =
                (EmissionShapes.Box(new(110, 6, 0)), new(3, 26, 0), 8);
            (particles.SizeOverLife, particles.ColorOverLife) = (new([(0, 0.5f), (1, 1.5f)]),
                new((0, Color.Clear), (0.3f, Color.White.WithAlpha(0.34f)), (1, Color.Clear)));
        });
    }
}
