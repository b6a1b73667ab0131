/*
 * Supplies the panel's template, with the layout helpers and painters it uses. The create callback
 * sets contentRoot first and then runs the Add methods in a fixed order: cabinet, top bar, deck
 * column, drop highlights, dragged tiles. The earlier ones assign manager fields such as
 * m_cardDisplayManager and m_deckCardSelectionManager, and the later ones read them to hand out
 * shared objects. Positions are in units of a stage 1920 wide. Margins are insets from the
 * anchored edges, so a negative margin reaches past the edge.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Screens.Popups;
using SkiaSharp;
using TabType = Korvu.Game.Screens.Decks.DeckBuilding_TabManager.TabType;

namespace Korvu.Game.Screens.Decks;

// Builds the screen: the player's cards are in a cabinet on the left, and the deck is on a paper scroll on the right.
public sealed partial class PNL_DeckBuilding
{
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_DeckBuilding>(Hub_UIPanelIds.DeckBuilding, static panel =>
        {
            // The painting is 60 units wider than the panel on each side.
            panel.Object.AddCustomPainting(PaintLandscape, name: "Landscape").Area.Fill(left: -60, right: -60);
            var contentArea = panel.Object.AddArea("Stage");
            // Both anchors sit at the horizontal middle, and 960 units on each side of it give a
            // stage 1920 wide that stays centred and takes the panel's full height.
            contentArea.SetAnchorsAndMargins(new(0.5f, 0), new(0.5f, 1), left: -960, right: -960);
            // The Add methods below build under contentRoot, so it has to be set before the first
            // of them runs.
            panel.contentRoot = contentArea.Object;
            panel.AddCabinet();
            panel.AddTopBar();
            panel.AddDeckColumn();
            panel.AddDropHighlights();
            panel.AddDraggedTiles();
            // This goes on the panel itself, not on the stage, and is created once the four
            // managers that share it exist.
            panel.m_infoOverlay = DeckBuilding_InfoOverlay.AddTo(panel.Object);
            foreach (var manager in (ReadOnlySpan<DeckBuilding_CardDragManagerBase>)
                [panel.m_cardDisplayManager, panel.m_korvuPowerDisplayManager,
                    panel.m_cardBackDisplayManager, panel.m_deckCardSelectionManager])
                manager.m_infoOverlay = panel.m_infoOverlay;
            // Runs last, when the filter button and the cloth tabs have been created by AddTopBar.
            panel.m_tabManager.CollectTabs();
        });

    /// <summary>
    /// Creates the left side: one drop zone over the whole cabinet, where deck cards are dropped to
    /// remove them, and three pages in the same place. SetMode later decides which page is active,
    /// so the pages can share one area.
    /// </summary>
    void AddCabinet()
    {
        var cabinet = contentRoot.AddPlanks(Palette.Teal, isUpright: true);
        StretchVertically(cabinet.Area, left: 10, width: 1392, top: 172, bottom: -32);
        m_removeFromDeckDropZone = cabinet.Object.Add<DeckBuilding_DropZone>();

        m_cardDisplayManager = AddPage<DeckBuilding_CardDisplayManager>("Cards");
        var cardList = m_cardDisplayManager;
        // The list creates each tile with AddTo and has FillTile put the data in it.
        cardList.Grid =
            cardList.Object.AddList(ShelfPainter.CellSize, DeckBuilding_Card_Amounts.AddTo, cardList.FillTile,
                spacing: 0, padding: 6);
        // The list was made inside a scroll view, which is found by walking up from the grid.
        cardList.m_scrollRect = cardList.Grid.Object.GetInParents<ScrollView>()!;
        var noResults = cardList.Object.AddLabel(LocIDs.DeckBuilding_Filters_NoResults, TextStyle.Title);
        noResults.Area.Fill(left: 120, bottom: 300, right: 120, top: 200);
        cardList.NoResultsMessage = noResults.Object;

        m_korvuPowerDisplayManager = AddPage<DeckBuilding_KorvuPowerDisplayManager>("Powers");
        (m_korvuPowerDisplayManager.m_scrollRect, m_korvuPowerDisplayManager.PowerGrid) =
            AddGrid(m_korvuPowerDisplayManager.Object, DeckBuilding_KorvuPower.Size,
                DeckBuilding_KorvuPowerDisplayManager.k_numCardsPerRow, left: 0);

        // The grid starts at 336 to leave room for the paper with the current card back. That
        // paper runs from 24 to 330, so a gap of 6 remains.
        m_cardBackDisplayManager = AddPage<DeckBuilding_CardBackDisplayManager>("CardBacks");
        (m_cardBackDisplayManager.m_scrollRect, m_cardBackDisplayManager.Content) =
            AddGrid(m_cardBackDisplayManager.Object, DeckBuilding_CardBack.Size,
                DeckBuilding_CardBackDisplayManager.k_numCardsPerRow, left: 336);
        var currentCardBackPaper = m_cardBackDisplayManager.Object.AddPaper();
        // The anchors are on the left edge, so the right margin of -330 puts the paper's right
        // side 330 units into the page.
        currentCardBackPaper.Area.SetAnchorsAndMargins(default, new(0, 1), left: 24, bottom: 300, right: -330, top: 60);
        var cardBackArea = currentCardBackPaper.Object.AddArea("Back");
        cardBackArea.Place(new(0.5f), default, DeckBuilding_CardBack.Size, pivot: new(0.5f));
        m_cardBackDisplayManager.currentCardBackPanel = DeckBuilding_CardBack.AddTo(cardBackArea.Object);

        // Adds an empty page with the cabinet's inner margins and puts the manager component on
        // it. The name is only for the scene object.
        T AddPage<T>(string name) where T : Component, new()
        {
            var page = cabinet.Object.AddArea(name);
            page.Fill(left: 18, bottom: 32, right: 14, top: 52);
            return page.Object.Add<T>();
        }
    }

    /// <summary>
    /// Builds a scroll view with a grid of fixed column count in it. The grid resizes to its
    /// content, so the scrollable height follows the number of tiles. The caller gets the view and
    /// the object under which the tiles go.
    /// </summary>
    static (ScrollView View, SceneObject Content) AddGrid(
        SceneObject page, Vector2 cellSize, int columnCount, float left)
    {
        var area = page.AddArea("Scroll");
        area.Fill(left);
        var view = area.Object.AddScrollView(padding: 30);
        var grid = view.Content!.Object.AddArea("Grid");
        grid.Object.Add<GridLayout>(layout =>
            (layout.CellSize, layout.ColumnCount, layout.Spacing, layout.ResizesToContent, layout.Alignment) =
                (cellSize, columnCount, new(8, 34), true, new(0.5f, 1)));
        return (view, grid.Object);
    }

    /// <summary>
    /// Creates the tab manager and the filter manager, the filter button and the four cloth tabs.
    /// The filter button is a tab as well, so its presses take the same path as those of the
    /// others.
    /// </summary>
    void AddTopBar()
    {
        var topBar = contentRoot.AddArea("Tabs");
        topBar.PlaceTopLeft(0, 0, 1404, 220);
        m_tabManager = topBar.Object.Add<DeckBuilding_TabManager>();
        var filterArea = topBar.Object.AddArea("Filters");
        filterArea.PlaceTopLeft(8, 132, 1388, 86);
        m_cardFilterManager = filterArea.Object.AddOneLineFilterBoard();
        // No click handler is given here, because DeckBuilding_Tab.AddToButton below makes the
        // button the CardFiltering tab.
        var filterButton =
            filterArea.Object.AddCustomButton(Tone.Gold, onClick: null, out var buttonFace, cornerRadius: 30, depth: 9);
        // A press can open the filter sheet and the next one close it, so a double click counted
        // as two presses could undo itself.
        filterButton.DoubleClickCountsOnce = true;
        filterButton.Area.Place(new(1, 0.5f), new(-40, 0), new(FilterBoard.WidthForFilterButton - 14, 64));
        buttonFace.AddLabel(LocIDs.DeckBuilding_Filters, TextStyle.Caption).Area.Fill(left: 14, bottom: 2, right: 14,
            top: 2);
        DeckBuilding_Tab.AddToButton(filterButton, TabType.CardFiltering);
        // AddTextInBadge returns the text, so its parent is kept in order to switch the whole
        // badge and not just the "!".
        m_tabManager.m_filterTabIndicator = filterButton.Object.AddTextInBadge("!").Object.Parent!;

        var rod = topBar.Object.AddArea("Rod");
        rod.PlaceTopLeft(140, 16, 1244, 24);
        // Each tab starts 14 units after the end of the one before: 14, 378, 692 and 956. The last
        // ends at 1230, which leaves 14 of the rod's 1244 units. A changed width or an added tab
        // has to keep this sum.
        var x = 14f;
        foreach (var (type, icon, textId, width) in (ReadOnlySpan<(TabType, string, LocID, float)>)[
            (TabType.DisciplineCards, "black-belt", LocIDs.DeckBuilding_DisciplineCards, 350),
            (TabType.TraitCards, "paw-print", LocIDs.DeckBuilding_TraitCards, 300),
            (TabType.KorvuPowers, "fireball", LocIDs.DeckBuilding_KavomariPowers, 250),
            (TabType.CardBacks, "card-pick", LocIDs.DeckBuilding_CardBacks, 274)])
        {
            DeckBuilding_Tab.AddClothTab(rod.Object, type, icon, textId, x, width);
            x += width + 14;
        }
        // The wood is added after the tabs, so it follows them among the rod's children.
        rod.Object.AddPainting(new WoodBoard(Palette.Lacquer)
        {
            CornerRadius = 10, Thickness = 0, ShadowSize = 8,
        }, "Wood").Area.Fill();
        var backButton = contentRoot.AddIconButton("return-arrow", Tone.Plum, OnBackButtonPressed)
            .WithShortcut(Key.Escape);
        backButton.Area.Place(new(0, 1), new(24, -12), backButton.Area.SizeDelta);
    }

    /// <summary>
    /// Creates the right side from top to bottom: lanterns, creature, paper scroll with summary and
    /// card list, and buttons. The buttons come last because they bind to methods of
    /// m_deckCardSelectionManager, which is assigned here.
    /// </summary>
    void AddDeckColumn()
    {
        foreach (var (x, ropeLength) in (ReadOnlySpan<(float, float)>)[(1440, 70), (1836, 110)])
        {
            // The rope is 6 wide and starts 33 into the lantern's 72, which centres it. It ends at
            // ropeLength + 4, so it overlaps the lantern's top by 4 units and no gap shows.
            contentRoot.AddRope(thickness: 6, isUpright: true).Area.PlaceTopLeft(x + 33, -10, 6, ropeLength + 14);
            contentRoot.AddLantern(Palette.Orange, "paw-print").Area.PlaceTopLeft(x, ropeLength, 72, 82);
        }
        var portraitArea = contentRoot.AddArea("Creature");
        portraitArea.PlaceTopLeft(1480, 4, 360, 300);
        // The picture is no raycast target, so it doesn't catch the pointer.
        portraitArea.Object.Add<ArtworkImage>(static painting => painting.IsRaycastTarget = false);
        korvuPortrait = portraitArea.Object.Add<KorvuPicture>();
        portraitArea.Object.Add<RiseAnimation>();

        var paperScroll = contentRoot.AddPaperScrollWithHorizontalRods(Palette.Rose);
        PlaceAtDeck(paperScroll.Area);
        // The whole scroll accepts drops, not just the list in it.
        m_addToDeckDropZone = paperScroll.Object.Add<DeckBuilding_DropZone>();
        var sheet = paperScroll.Object.AddArea("Sheet");
        sheet.Fill(left: 32, bottom: 26, right: 32, top: 28);
        var summary = sheet.Object.Add<DeckBuilding_MyDeck>(AddSummaryWidgets);
        var listArea = sheet.Object.AddArea("List");
        // The summary's last widget, the mana curve, ends at 276, so the list starts 6 units below
        // it. A taller summary needs a larger top margin here.
        listArea.Fill(left: -6, right: -20, top: 282);
        m_deckCardSelectionManager = listArea.Object.Add<DeckBuilding_DeckCreationCardSelectionManager>(deckList =>
        {
            (deckList.m_myDeck, deckList.m_dragCardsLeftDirection) = (summary, true);
            deckList.m_scrollRect = listArea.Object.AddScrollView(padding: 8);
            deckList.CardBannerParent = deckList.m_scrollRect.Content!.Object;
            deckList.CardBannerParent.Get<StackLayout>()!.Spacing = new(8);
            deckList.badWordFeedback = UI_BadWordFeedback.AddTo(paperScroll.Object, out var feedbackArea);
            // Anchored to the scroll's top edge, this strip reaches from 24 to 80 units above it,
            // so it is 56 high and doesn't cover the deck name.
            feedbackArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, bottom: 24, top: -80);
        });
        AddDeckButtons();
    }

    /// <summary>
    /// Fills the top of the sheet, which is 384 wide: the scroll's 448 less 32 on each side. It
    /// runs while the summary component is being added, before m_deckCardSelectionManager is
    /// assigned.
    /// </summary>
    void AddSummaryWidgets(DeckBuilding_MyDeck summary)
    {
        var sheet = summary.Object;
        // Texts start empty here and are kept in the summary's fields, to be filled when there is
        // a deck to show.
        summary.m_deckName = sheet.AddText("", TextStyle.PaperTitle with { Size = 42 }, TextAlignment.Left);
        summary.m_deckName.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 4, bottom: -54, right: 72, top: 2);
        // The input field lies over the name text. Its left margin of -12 and its side margin of
        // 16 make the typed text start at 4, just where the name starts.
        var nameField = sheet.AddTextField(placeholderId: 0);
        nameField.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -12, bottom: -58, right: 58);
        (nameField.Format, nameField.SideMargin, nameField.BlocksButtonShortcuts) =
            (nameField.Format with { FontSize = 36 }, 16, true);
        // A clear background keeps the paper visible behind the field.
        nameField.Get<Image>()!.Color = Color.Clear;
        summary.m_deckNameInputField = nameField;
        var editNameButton =
            sheet.AddIconButton("pencil", Tone.Blue, () => m_deckCardSelectionManager.OnEditDeckNameButtonPressed());
        editNameButton.Area.Place(Vector2.One, new(4, 0), new(54, 58));
        ShrinkIcon(editNameButton, margin: 12);
        editNameButton.AddTooltip(LocIDs.DeckBuilding_EditName);

        summary.CardBack = sheet.AddPainting(new CardBackArt(CardBackId: 0), "CardBack");
        summary.CardBack.IsRaycastTarget = false;
        summary.CardBack.Area.PlaceTopLeft(6, 66, 66, 92);
        summary.CardBack.Object.LocalAngles = new(0, 0, 5);
        var powerDisc = sheet.AddCustomPainting(DeckEmblems.PaintPowerDisc, overhang: 14, "Power");
        powerDisc.Area.PlaceTopLeft(102, 64, 76, 76);
        summary.m_powerIcon = powerDisc.Object.AddIcon("fireball");
        summary.m_powerIcon.Area.Fill(12, 12, 12, 12);
        var costDisc = powerDisc.Object.AddCustomPainting(DeckEmblems.PaintCostDisc, overhang: 10, "Cost");
        // The disc's centre is placed relative to the lower left corner of the power disc, so it
        // overlaps that corner.
        costDisc.Area.Place(Vector2.Zero, new(4, 12), new(38, 38), pivot: new(0.5f));
        summary.m_ManaCost = costDisc.Object.AddText("", TextStyle.Caption with { Size = 31 });
        // Negative margins make the text area 58 by 54, larger than the disc of 38, so that a cost
        // at size 31 has room.
        summary.m_ManaCost.Area.Fill(left: -10, bottom: -8, right: -10, top: -8);
        summary.m_korvPowerName = sheet.AddText("", TextStyle.Body with { Size = 27 }, TextAlignment.Left);
        summary.m_korvPowerName.Area.PlaceTopLeft(130, 141, 254, 34);
        summary.m_cardCount = sheet.AddText("", TextStyle.PaperTitle with { Size = 62 }, TextAlignment.Right);
        summary.m_cardCount.Area.PlaceTopLeft(196, 68, 184, 76);
        summary.Curve = ManaCurve.AddTo(sheet, showsCosts: true);
        summary.Curve.Object.Get<RectTransform>()!.PlaceTopLeft(0, 176, 384, 100);
    }

    /// <summary>
    /// Hangs four buttons under the paper scroll. AddDeckColumn must have assigned
    /// m_deckCardSelectionManager, because the method groups below bind to the manager at once.
    /// </summary>
    void AddDeckButtons()
    {
        // The ropes span 76 to 120 from the bottom. The scroll ends at 124 and the buttons reach
        // up to 92, so the ropes cross the gap. Each icon button has one rope and each text button
        // two. When a button moves, its ropes have to move too.
        foreach (var x in (ReadOnlySpan<float>)[1466, 1548, 1620, 1698, 1770, 1858])
            contentRoot.AddRope(thickness: 8, isUpright: true).Area.Place(default, new(x, 76), new(8, 44));
        var deckList = m_deckCardSelectionManager;
        // The buttons stand 6 units apart: 1424 + 70 = 1494, then 1500, 1576 and 1750, and the
        // last ends at 1910, within the stage.
        AddDeckIconButton("broom", Tone.Plum, deckList.OnClearButtonPressed, LocIDs.DeckBuilding_Clear, x: 1424);
        AddDeckIconButton("trash-can", Tone.Red, deckList.OnDeleteButtonPressed, LocIDs.DeckBuilding_Delete, x: 1500);
        AddDeckTextButton(LocIDs.DeckBuilding_AutoFill, Tone.Blue, deckList.OnAutoFillButtonPressed, x: 1576,
            width: 168);
        AddDeckTextButton(LocIDs.Popup_Save, Tone.Green, deckList.OnSaveButtonPressed, x: 1750, width: 160);

        void AddDeckIconButton(string icon, Tone tone, Action onClick, LocID tooltipId, float x)
        {
            var button = contentRoot.AddIconButton(icon, tone, onClick);
            button.Area.Place(default, new(x, 14), new(70, 78));
            ShrinkIcon(button, margin: 13);
            button.AddTooltip(tooltipId);
        }

        void AddDeckTextButton(LocID textId, Tone tone, Action onClick, float x, float width)
        {
            var button = contentRoot.AddCustomButton(tone, onClick, out var buttonFace);
            button.Area.Place(default, new(x, 14), new(width, 78));
            buttonFace.AddLabel(textId, TextStyle.Button with { Size = 38 }).Area.Fill(left: 12, bottom: 4, right: 12,
                top: 4);
        }
    }

    /// <summary>
    /// Creates the two overlays that mark where a dragged tile can go and gives them to the
    /// managers. Both start inactive. They have to come after the cabinet and the deck column, as
    /// they use the managers from there.
    /// </summary>
    void AddDropHighlights()
    {
        // The three cabinet managers share this overlay, since their tiles all go to the deck. It
        // shades the cabinet and outlines the scroll.
        var deckDropOverlay = contentRoot.AddArea("DeckDropOverlay").Fill().Object;
        var cabinetShade = deckDropOverlay.AddCustomPainting(PaintShade, name: "Shade");
        StretchVertically(cabinetShade.Area, left: 0, width: 1404, top: 222, bottom: -42);
        var deckHighlight = deckDropOverlay.AddCustomPainting(PaintDropHighlight, overhang: 60, "DropHighlight");
        PlaceAtDeck(deckHighlight.Area);
        foreach (var manager in (ReadOnlySpan<DeckBuilding_CardDragManagerBase>)
            [m_cardDisplayManager, m_korvuPowerDisplayManager, m_cardBackDisplayManager])
            manager.m_darkOverlay = deckDropOverlay;
        deckDropOverlay.SetActive(false);

        var cabinetHighlight = contentRoot.AddCustomPainting(PaintDropHighlight, overhang: 60, "CabinetDropOverlay");
        StretchVertically(cabinetHighlight.Area, left: 10, width: 1392, top: 226, bottom: -86);
        // Cards from the deck go the other way, so this manager gets the outline around the
        // cabinet instead.
        m_deckCardSelectionManager.m_darkOverlay = cabinetHighlight.Object;
        cabinetHighlight.Object.SetActive(false);
    }

    /// <summary>
    /// Creates the tiles that follow the pointer, one for each kind of tile. They are added to the
    /// stage after the overlays.
    /// </summary>
    void AddDraggedTiles()
    {
        // The card list and the deck list share one dragged card, so a drag in one must be over
        // before the other uses it.
        m_cardDisplayManager.m_draggedCard = m_deckCardSelectionManager.m_draggedCard =
            DeckBuilding_Card.AddDraggedCard(contentRoot);
        m_korvuPowerDisplayManager.m_draggedCard =
            AddDraggedTile(DeckBuilding_KorvuPower.Size, DeckBuilding_KorvuPower.AddTo);
        m_cardBackDisplayManager.m_draggedCard =
            AddDraggedTile(DeckBuilding_CardBack.Size, DeckBuilding_CardBack.AddTo);

        // Makes a centred, inactive area with a tile in it. The area itself is what gets
        // deactivated, and the tile inside is returned.
        DeckBuilding_CardBase AddDraggedTile(Vector2 size, Func<SceneObject, DeckBuilding_CardBase> createTile)
        {
            var dragArea = contentRoot.AddArea("Dragged");
            dragArea.Place(new(0.5f), default, size, pivot: new(0.5f));
            // Without this, the dragged tile could lie under the pointer itself, and the search
            // for a drop zone on release would hit the tile and not the cabinet or the scroll.
            dragArea.Object.Add<CanvasGroup>(static group => group.BlocksRaycasts = false);
            var tile = createTile(dragArea.Object);
            dragArea.Object.SetActive(false);
            return tile;
        }
    }

    /// <summary>
    /// The paper scroll and its highlight both use this, so the outline fits the scroll exactly.
    /// </summary>
    static void PlaceAtDeck(RectTransform area) =>
        StretchVertically(area, left: 1438, width: 448, top: 286, bottom: 124);

    /// <summary>
    /// Anchors the area to the parent's left edge at full height. The right margin counts inwards
    /// from that same edge, so it has to be negative: left 10 and width 1392 give -1402. Top and
    /// bottom stay fixed insets when the parent's height changes.
    /// </summary>
    static void StretchVertically(RectTransform area, float left, float width, float top, float bottom) =>
        area.SetAnchorsAndMargins(default, new(0, 1), left, bottom, right: -left - width, top);

    /// <summary>
    /// Takes the first image under the button, even an inactive one, and insets it equally on four
    /// sides. It throws if the button has no image.
    /// </summary>
    static void ShrinkIcon(Button button, float margin) =>
        button.Object.GetInChildren<Image>(includeInactive: true)!.Area.Fill(margin, margin, margin, margin);

    /// <summary>
    /// Paints from back to front, so each range of hills covers the lower part of what was drawn
    /// before it.
    /// </summary>
    static void PaintLandscape(SKCanvas canvas, SKRect area)
    {
        using (var sky = Skia.RoundRect(area, radius: 0))
            canvas.FillWithGradient(sky, topColor: Skia.Hex("#8FE6D2"), bottomColor: Skia.Hex("#1F8088"));
        // From here on the coordinates are those of a 1920 by 1080 picture centred in the area.
        // The sky is filled before this, as it uses the area's own bounds.
        canvas.Translate(area.MidX - 960, area.MidY - 540);
        canvas.DrawGlow(1640, 210, radius: 620, Skia.Hex("#FFF7D0"), strength: 0.85f);
        // The moon's centre at x 1662 is also the middle of the deck column (1438 + 448 / 2), so
        // it stands behind the creature.
        using (var moon = Skia.Circle(1662, 200, radius: 215))
            canvas.FillWithGradient(moon, topColor: Skia.Hex("#FFFBE6"), bottomColor: Skia.Hex("#E4FBE0"));
        PaintHills(canvas, y: 330, height: 130, "#7FD4C4", seed: 4);
        canvas.DrawIcon("pagoda", Skia.Point(1452, 245), size: 190, Skia.Hex("#66C4B8"));
        canvas.DrawIcon("pagoda", Skia.Point(1880, 265), size: 170, Skia.Hex("#66C4B8"));
        PaintHills(canvas, y: 420, height: 110, "#3FA6A4", seed: 8);
        canvas.DrawIcon("bonsai-tree", Skia.Point(1890, 360), size: 230, Skia.Hex("#2F8F92"));
        PaintHills(canvas, y: 560, height: 100, "#2B8088", seed: 11);
    }

    /// <summary>
    /// Draws one range as a closed shape of curves, with y as its base line and the crests rising
    /// above it.
    /// </summary>
    static void PaintHills(SKCanvas canvas, float y, float height, string color, int seed)
    {
        // The range goes far beyond the 1920 units of the picture, so that wide screens are filled
        // too. The 4080 units make exactly 17 steps of 240, so the last curve ends at the right
        // border.
        const int left = -1040, right = 3040;
        // A fixed seed gives the same hills at each repaint. The two random calls in the loop draw
        // from one sequence, so changing their order or number reshapes the range.
        var random = new Random(seed);
        using var hills = Skia.Path(path =>
        {
            path.MoveTo(left, 1300);
            path.LineTo(left, y);
            for (var x = left; x < right; x += 240)
                path.QuadTo(new(x + 120, y - height * (0.4f + random.NextSingle())),
                    new(x + 240, y + random.Next(-20, 20)));
            path.LineTo(right, 1300);
            path.Close();
        });
        canvas.Fill(hills, Skia.Hex(color));
    }

    /// <summary>
    /// The shade is stronger on the left and weakens towards the deck, where the card is to be
    /// dropped.
    /// </summary>
    static void PaintShade(SKCanvas canvas, SKRect area)
    {
        using var shade = SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0),
            [Skia.Hex("#16405E").WithOpacity(0.44f), Skia.Hex("#16405E").WithOpacity(0.12f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(area, paint);
    }

    /// <summary>
    /// The blurred stroke reaches 15 units outwards plus the blur, about three times 12, so roughly
    /// 51. The callers' overhang of 60 leaves room for it, and a wider glow needs a larger
    /// overhang.
    /// </summary>
    static void PaintDropHighlight(SKCanvas canvas, SKRect area)
    {
        using var outline = Skia.RoundRect(area, radius: 20);
        canvas.StrokeBlurred(outline, Skia.Hex("#FFE27A"), width: 30, blurSigma: 12);
        canvas.Stroke(outline, Skia.Hex("#FFF6C0"), width: 5);
    }
}
