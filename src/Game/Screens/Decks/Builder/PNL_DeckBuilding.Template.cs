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
            panel.Object.AddCustomPainting(PaintLandscape, name: "Room").Area.Fill(-60, 0, -60, 0);
            var stage = panel.Object.AddArea("Stage");
            stage.FillPart(new(0.5f, 0), new(0.5f, 1), -960, 0, -960, 0);
            panel.stage = stage.Object;
            panel.AddCabinet();
            panel.AddTabs();
            panel.AddDeckScroll();
            panel.AddDragging();
            panel.m_infoOverlay = DeckBuilding_InfoOverlay.AddTo(panel.Object);
            foreach (var list in (ReadOnlySpan<DeckBuilding_CardDragManagerBase>)
                [panel.m_cardDisplayManager, panel.m_korvuPowerDisplayManager,
                    panel.m_cardBackDisplayManager, panel.m_deckCardSelectionManager])
                list.m_infoOverlay = panel.m_infoOverlay;
            panel.m_tabManager.CollectTabs();
        });

    void AddCabinet()
    {
        var cabinet = stage.AddPlanks(Palette.Teal, isUpright: true);
        PlaceColumn(cabinet.Area, 10, 1392, top: 172, bottom: -32);
        m_removeFromDeckDropZone = cabinet.Object.Add<DeckBuilding_DropZone>();

        m_cardDisplayManager = AddPage<DeckBuilding_CardDisplayManager>("Cards");
        var cardList = m_cardDisplayManager;
        cardList.Grid = cardList.Object.AddList(Shelf.CellSize, DeckBuilding_Card_Amounts.AddTo, cardList.FillTile,
            spacing: 0, padding: 6);
        cardList.m_scrollRect = cardList.Grid.Object.GetInParents<ScrollView>()!;
        var noResults = cardList.Object.AddLabel(LocIDs.DeckBuilding_Filters_NoResults, TextStyle.Title);
        noResults.Area.Fill(120, 300, 120, 200);
        cardList.NoResultsMessage = noResults.Object;

        m_korvuPowerDisplayManager = AddPage<DeckBuilding_KorvuPowerDisplayManager>("Powers");
        (m_korvuPowerDisplayManager.m_scrollRect, m_korvuPowerDisplayManager.Content) =
            AddGrid(m_korvuPowerDisplayManager.Object, DeckBuilding_KorvuPower.Size,
                DeckBuilding_KorvuPowerDisplayManager.k_numCardsPerRow, 0);

        m_cardBackDisplayManager = AddPage<DeckBuilding_CardBackDisplayManager>("CardBacks");
        (m_cardBackDisplayManager.m_scrollRect, m_cardBackDisplayManager.Content) =
            AddGrid(m_cardBackDisplayManager.Object, DeckBuilding_CardBack.Size,
                DeckBuilding_CardBackDisplayManager.k_numCardsPerRow, 336);
        var currentBack = m_cardBackDisplayManager.Object.AddPaper();
        currentBack.Area.FillPart(default, new(0, 1), 24, 300, -330, 60);
        var backArea = currentBack.Object.AddArea("Back");
        backArea.Place(new(0.5f), default, DeckBuilding_CardBack.Size, new(0.5f));
        m_cardBackDisplayManager.currentCardBackPanel = DeckBuilding_CardBack.AddTo(backArea.Object);

        T AddPage<T>(string name) where T : Component, new()
        {
            var page = cabinet.Object.AddArea(name);
            page.Fill(18, 32, 14, 52);
            return page.Object.Add<T>();
        }
    }

    static (ScrollView View, SceneObject Content) AddGrid(SceneObject page, Vector2 cellSize, int columns, float left)
    {
        var area = page.AddArea("Scroll");
        area.Fill(left);
        var view = area.Object.AddScrollView(padding: 30);
        var grid = view.Content!.Object.AddArea("Grid");
        grid.Object.Add<GridLayout>(layout =>
            (layout.CellSize, layout.ColumnCount, layout.Spacing, layout.FitsContent, layout.Alignment) =
                (cellSize, columns, new(8, 34), true, new(0.5f, 1)));
        return (view, grid.Object);
    }

    void AddTabs()
    {
        var tabs = stage.AddArea("Tabs");
        tabs.PlaceTopLeft(0, 0, 1404, 220);
        m_tabManager = tabs.Object.Add<DeckBuilding_TabManager>();
        var filterBoard = tabs.Object.AddArea("Filters");
        filterBoard.PlaceTopLeft(8, 132, 1388, 86);
        m_cardFilterManager = filterBoard.Object.AddFilterBoard();
        var filterButton =
            filterBoard.Object.AddCustomButton(Tone.Gold, null, out var content, radius: 30, depth: 9);
        filterButton.IsToggle = true;
        filterButton.Area.Place(new(1, 0.5f), new(-40, 0), new(FilterBoard.SpaceForButton - 14, 64));
        content.AddLabel(LocIDs.DeckBuilding_Filters, TextStyle.Caption).Area.Fill(14, 2, 14, 2);
        DeckBuilding_Tab.AddToButton(filterButton, TabType.CardFiltering);
        m_tabManager.m_filterTabIndicator = filterButton.Object.AddBadge("!").Object.Parent!;

        var rod = tabs.Object.AddArea("Rod");
        rod.PlaceTopLeft(140, 16, 1244, 24);
        var x = 14f;
        foreach (var (type, icon, name, width) in (ReadOnlySpan<(TabType, string, LocID, float)>)[
            (TabType.DisciplineCards, "black-belt", LocIDs.DeckBuilding_DisciplineCards, 350),
            (TabType.TraitCards, "paw-print", LocIDs.DeckBuilding_TraitCards, 300),
            (TabType.KorvuPowers, "fireball", LocIDs.DeckBuilding_KavomariPowers, 250),
            (TabType.CardBacks, "card-pick", LocIDs.DeckBuilding_CardBacks, 274)])
        {
            DeckBuilding_Tab.AddClothTab(rod.Object, type, icon, name, x, width);
            x += width + 14;
        }
        rod.Object.AddPainting(new WoodBoard(Palette.Lacquer)
        {
            CornerRadius = 10, Thickness = 0, ShadowSize = 8,
        }, "Wood").Area.Fill();
        var backButton = stage.AddIconButton("return-arrow", Tone.Plum, OnBackButtonPressed).WithShortcut(Key.Escape);
        backButton.Area.Place(new(0, 1), new(24, -12), backButton.Area.SizeDelta);
    }

    void AddDeckScroll()
    {
        foreach (var (x, length) in (ReadOnlySpan<(float, float)>)[(1440, 70), (1836, 110)])
        {
            stage.AddRope(6, isUpright: true).Area.PlaceTopLeft(x + 33, -10, 6, length + 14);
            stage.AddLantern(Palette.Orange, "paw-print").Area.PlaceTopLeft(x, length, 72, 82);
        }
        var creature = stage.AddArea("Creature");
        creature.PlaceTopLeft(1480, 4, 360, 300);
        creature.Object.Add<Painting>(static painting => painting.IsRaycastTarget = false);
        creaturePortrait = creature.Object.Add<KorvuPicture>();
        creature.Object.Add<RiseAnimation>();

        var scroll = stage.AddHangingScroll(Palette.Rose);
        PlaceColumn(scroll.Area, 1438, 448, top: 286, bottom: 124);
        m_addToDeckDropZone = scroll.Object.Add<DeckBuilding_DropZone>();
        var sheet = scroll.Object.AddArea("Sheet");
        sheet.Fill(32, 26, 32, 28);
        var summary = sheet.Object.Add<DeckBuilding_MyDeck>(AddSummary);
        var list = sheet.Object.AddArea("List");
        list.Fill(-6, 0, -20, 282);
        m_deckCardSelectionManager = list.Object.Add<DeckBuilding_DeckCreationCardSelectionManager>(deckList =>
        {
            (deckList.m_myDeck, deckList.m_dragCardsLeftDirection) = (summary, true);
            deckList.m_scrollRect = list.Object.AddScrollView(padding: 8);
            deckList.Content = deckList.m_scrollRect.Content!.Object;
            deckList.Content.Get<StackLayout>()!.Spacing = new(8);
            deckList.badWordFeedback = UI_BadWordFeedback.AddTo(scroll.Object, out var feedbackArea);
            feedbackArea.FillPart(new(0, 1), Vector2.One, 0, 24, 0, -80);
        });
        AddDeckButtons();
    }

    void AddSummary(DeckBuilding_MyDeck summary)
    {
        var sheet = summary.Object;
        summary.m_deckName = sheet.AddText("", TextStyle.Heading with { Size = 42 }, TextAlignment.Left);
        summary.m_deckName.Area.FillPart(new(0, 1), Vector2.One, 4, -54, 72, 2);
        var nameField = sheet.AddTextField(0);
        nameField.Area.FillPart(new(0, 1), Vector2.One, -12, -58, 58, 0);
        (nameField.Format, nameField.Margin, nameField.CapturesKeys) = (nameField.Format with { Size = 36 }, 16, true);
        nameField.Get<Image>()!.Color = Color.Clear;
        summary.m_deckNameInputField = nameField;
        var pencil =
            sheet.AddIconButton("pencil", Tone.Blue, () => m_deckCardSelectionManager.OnEditDeckNameButtonPressed());
        pencil.Area.Place(Vector2.One, new(4, 0), new(54, 58));
        ShrinkIcon(pencil, 12);
        pencil.AddTooltip(LocIDs.DeckBuilding_EditName);

        summary.CardBack = sheet.AddPainting(new CardBackArt(0), "CardBack");
        summary.CardBack.IsRaycastTarget = false;
        summary.CardBack.Area.PlaceTopLeft(6, 66, 66, 92);
        summary.CardBack.Object.LocalAngles = new(0, 0, 5);
        var powerDisc = sheet.AddCustomPainting(DeckEmblems.PaintPowerDisc, 14, "Power");
        powerDisc.Area.PlaceTopLeft(102, 64, 76, 76);
        summary.m_powerIcon = powerDisc.Object.AddIcon("fireball");
        summary.m_powerIcon.Area.Fill(12, 12, 12, 12);
        var cost = powerDisc.Object.AddCustomPainting(DeckEmblems.PaintCostDisc, 10, "Cost");
        cost.Area.Place(Vector2.Zero, new(4, 12), new(38, 38), new(0.5f));
        summary.m_ManaCost = cost.Object.AddText("", TextStyle.Caption with { Size = 31 });
        summary.m_ManaCost.Area.Fill(-10, -8, -10, -8);
        summary.m_korvPowerName = sheet.AddText("", TextStyle.Body with { Size = 27 }, TextAlignment.Left);
        summary.m_korvPowerName.Area.PlaceTopLeft(130, 141, 254, 34);
        summary.m_cardCount = sheet.AddText("", TextStyle.Heading with { Size = 62 }, TextAlignment.Right);
        summary.m_cardCount.Area.PlaceTopLeft(196, 68, 184, 76);
        summary.Curve = ManaCurve.AddTo(sheet, showsCosts: true);
        summary.Curve.Object.Get<RectTransform>()!.PlaceTopLeft(0, 176, 384, 100);
    }

    /// <summary>Adds the buttons below the paper scroll.</summary>
    void AddDeckButtons()
    {
        foreach (var x in (ReadOnlySpan<float>)[1466, 1548, 1620, 1698, 1770, 1858])
            stage.AddRope(8, isUpright: true).Area.Place(default, new(x, 76), new(8, 44));
        var deckList = m_deckCardSelectionManager;
        AddDeckIconButton("broom", Tone.Plum, deckList.OnClearButtonPressed, LocIDs.DeckBuilding_Clear, 1424);
        AddDeckIconButton("trash-can", Tone.Red, deckList.OnDeleteButtonPressed, LocIDs.DeckBuilding_Delete, 1500);
        AddDeckTextButton(LocIDs.DeckBuilding_AutoFill, Tone.Blue, deckList.OnAutoFillButtonPressed, 1576, 168);
        AddDeckTextButton(LocIDs.Popup_Save, Tone.Green, deckList.OnSaveButtonPressed, 1750, 160);

        void AddDeckIconButton(string icon, Tone tone, Action onPress, LocID name, float x)
        {
            var button = stage.AddIconButton(icon, tone, onPress);
            button.Area.Place(default, new(x, 14), new(70, 78));
            ShrinkIcon(button, 13);
            button.AddTooltip(name);
        }

        void AddDeckTextButton(LocID name, Tone tone, Action onPress, float x, float width)
        {
            var button = stage.AddCustomButton(tone, onPress, out var content);
            button.Area.Place(default, new(x, 14), new(width, 78));
            content.AddLabel(name, TextStyle.Button with { Size = 38 }).Area.Fill(12, 4, 12, 4);
        }
    }

    /// <summary>Adds the dragged tiles, and highlights for the areas where they can be dropped.</summary>
    void AddDragging()
    {
        var deckDropOverlay = stage.AddArea("TowardsDeck");
        deckDropOverlay.Fill();
        PlaceColumn(deckDropOverlay.Object.AddCustomPainting(PaintShade, name: "Dusk").Area,
            0, 1404, top: 222, bottom: -42);
        PlaceColumn(deckDropOverlay.Object.AddCustomPainting(PaintDropArea, 60, "Call").Area, 1438,
            448, top: 286, bottom: 124);
        var cabinetDropOverlay = stage.AddCustomPainting(PaintDropArea, 60, "TowardsShelves");
        PlaceColumn(cabinetDropOverlay.Area, 10, 1392, top: 226, bottom: -86);
        var card = DeckBuilding_Card.AddDraggedCard(stage);
        (m_cardDisplayManager.m_draggedCard, m_deckCardSelectionManager.m_draggedCard) = (card, card);
        m_korvuPowerDisplayManager.m_draggedCard =
            AddDraggedTile(DeckBuilding_KorvuPower.Size, DeckBuilding_KorvuPower.AddTo);
        m_cardBackDisplayManager.m_draggedCard =
            AddDraggedTile(DeckBuilding_CardBack.Size, DeckBuilding_CardBack.AddTo);
        foreach (var list in (ReadOnlySpan<DeckBuilding_CardDragManagerBase>)
            [m_cardDisplayManager, m_korvuPowerDisplayManager, m_cardBackDisplayManager])
            list.m_darkOverlay = deckDropOverlay.Object;
        m_deckCardSelectionManager.m_darkOverlay = cabinetDropOverlay.Object;
        deckDropOverlay.Object.SetActive(false);
        cabinetDropOverlay.Object.SetActive(false);

        DeckBuilding_CardBase AddDraggedTile(Vector2 size, Func<SceneObject, DeckBuilding_CardBase> createTile)
        {
            var dragArea = stage.AddArea("Dragged");
            dragArea.Place(new(0.5f), default, size, new(0.5f));
            dragArea.Object.Add<CanvasGroup>(static group => group.BlocksRaycasts = false);
            var tile = createTile(dragArea.Object);
            dragArea.Object.SetActive(false);
            return tile;
        }
    }

    /// <summary>Places an area that grows with the height of the window.</summary>
    static void PlaceColumn(RectTransform area, float left, float width, float top, float bottom) =>
        area.FillPart(default, new(0, 1), left, bottom, -left - width, top);

    static void ShrinkIcon(Button button, float margin) =>
        button.Object.GetInChildren<Image>(true)!.Area.Fill(margin, margin, margin, margin);

    /// <summary>A landscape, with a moon behind the picture of the creature.</summary>
    static void PaintLandscape(SKCanvas canvas, SKRect area)
    {
        using (var sky = Skia.RoundRect(area, 0))
            canvas.Fill(sky, Skia.Hex("#8FE6D2"), Skia.Hex("#1F8088"));
        canvas.Translate(area.MidX - 960, area.MidY - 540);
        canvas.DrawGlow(1640, 210, 620, Skia.Hex("#FFF7D0"), 0.85f);
        using (var moon = Skia.Circle(1662, 200, 215))
            canvas.Fill(moon, Skia.Hex("#FFFBE6"), Skia.Hex("#E4FBE0"));
        PaintHills(canvas, 330, 130, "#7FD4C4", 4);
        canvas.DrawIcon("pagoda", Skia.Point(1452, 245), 190, Skia.Hex("#66C4B8"));
        canvas.DrawIcon("pagoda", Skia.Point(1880, 265), 170, Skia.Hex("#66C4B8"));
        PaintHills(canvas, 420, 110, "#3FA6A4", 8);
        canvas.DrawIcon("bonsai-tree", Skia.Point(1890, 360), 230, Skia.Hex("#2F8F92"));
        PaintHills(canvas, 560, 100, "#2B8088", 11);
    }

    static void PaintHills(SKCanvas canvas, float y, float height, string color, int seed)
    {
        // The hills are wide enough for the widest screens.
        const int left = -1040, right = 3040;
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

    static void PaintShade(SKCanvas canvas, SKRect area)
    {
        using var shade = SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0),
            [Skia.Hex("#16405E").WithOpacity(0.44f), Skia.Hex("#16405E").WithOpacity(0.12f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(area, paint);
    }

    static void PaintDropArea(SKCanvas canvas, SKRect area)
    {
        using var rim = Skia.RoundRect(area, 20);
        canvas.StrokeBlurred(rim, Skia.Hex("#FFE27A"), 30, 12);
        canvas.Stroke(rim, Skia.Hex("#FFF6C0"), 5);
    }
}
