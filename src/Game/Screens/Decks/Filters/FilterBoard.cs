/*
 * Builds the filter controls of the deck screens. The two public methods add a
 * DeckBuilding_CardFilterManager to the parent and give it its container, its sheet and its sort
 * button; they differ in layout and in where the sheet opens. The search field, the cost row and
 * each group of options in the sheet get a filter component of their own. For the cost row and the
 * groups, that component holds the filter type and the object that contains the buttons.
 */
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// A board with a search field, a filter for the cost of cards and a sort button, and a sheet with all other filters.
/// </summary>
static class FilterBoard
{
    /// <summary>
    /// The width that a one-line board leaves free on its right. The caller must add a button there that opens the
    /// sheet.
    /// </summary>
    public const float WidthForFilterButton = 180;

    /// <summary>
    /// OptionsX is where the option buttons start, to the right of the row titles, which end at 32
    /// + 188 = 220. Each column takes 164 + 8 = 172, so six columns need 1024 without the last gap
    /// and fit in the row width of 1060.
    /// </summary>
    const float ButtonHeight = 52, ButtonGap = 8, ButtonWidth = 164, OptionsX = 244;

    public static DeckBuilding_CardFilterManager AddOneLineFilterBoard(this SceneObject parent) =>
        parent.Add<DeckBuilding_CardFilterManager>(filters =>
        {
            filters.m_filtersContainer = parent;
            filters.m_content = AddFilterSheet(filters, columnCount: 6);
            // Both anchors are on the bottom edge of the parent, so the sheet hangs below the
            // board, from 20 to 650 under that edge.
            RectTransform.Of(filters.m_content)
                .SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 40, bottom: -650, right: 40,
                    top: 20);
            var board = parent.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            board.Area.Fill();
            AddSearchField(board.Object).Place(new(0, 0.5f), new(36, 1), new(306, 62));
            AddCostFilter(board.Object).Place(new(0, 0.5f), new(364, 0), new(548, 80));
            filters.m_cardSorter = AddSortButton(board.Object);
            // The offset is 180 + 36 = 216 to the left, which keeps the strip for the caller's
            // filter button free.
            filters.m_cardSorter.Area.Place(new(1, 0.5f), new(-WidthForFilterButton - 36, 0), new(252, 64));
        });

    public static DeckBuilding_CardFilterManager AddTwoLineFilterBoard(this SceneObject parent) =>
        parent.Add<DeckBuilding_CardFilterManager>(filters =>
        {
            filters.m_filtersContainer = parent;
            filters.m_content = AddFilterSheet(filters, columnCount: 5);
            // Here the anchors are on the top edge, so the sheet opens upwards, from 40 to 750
            // above the board.
            RectTransform.Of(filters.m_content).SetAnchorsAndMargins(new(0, 1), Vector2.One, bottom: 40, top: -750);
            var board = parent.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            board.Area.Fill();
            AddSearchField(board.Object)
                .SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 48, bottom: -88, right: 420, top: 22);
            filters.m_cardSorter = AddSortButton(board.Object);
            filters.m_cardSorter.Area.Place(new(1, 0), new(-44, 18), new(300, 66));
            AddCostFilter(board.Object).Place(Vector2.Zero, new(60, 12), new(548, 80));
            // This board has its own button for the sheet, so the caller doesn't have to add one.
            var sheetButton = board.Object.AddCustomButton(Tone.Gold, () => filters.ToggleShowContent(),
                out var buttonFace, cornerRadius: 30, depth: 9);
            // Two quick clicks would otherwise toggle the sheet twice and leave it as it was.
            sheetButton.DoubleClickCountsOnce = true;
            sheetButton.Area.Place(Vector2.One, new(-44, -24), new(300, 66));
            buttonFace.AddLabel(LocIDs.DeckBuilding_Filters, TextStyle.Caption).Area.Fill(left: 14, bottom: 2,
                right: 14, top: 2);
        });

    static RectTransform AddSearchField(SceneObject board)
    {
        var searchField = board.AddTextField(LocIDs.DeckBuilding_SearchCards);
        (searchField.Format, searchField.SideMargin, searchField.BlocksButtonShortcuts) =
            (searchField.Format with { FontSize = 32 }, 30, true);
        // The field is assigned in the callback because the filter subscribes to its events in
        // OnEnable.
        var searchFilter =
            searchField.Object.Add<DeckBuilding_CardFilterSearch>(filter => filter.m_inputField = searchField);
        var clearButton =
            searchField.Object.AddIconButton("cancel", Tone.Plum, searchFilter.OnClearSearchButtonPressed);
        clearButton.Area.Place(new(1, 0.5f), new(2, 0), new(58, 62));
        clearButton.Object.GetInChildren<Image>(includeInactive: true)!.Area.Fill(8, 8, 8, 8);
        return searchField.Area;
    }

    /// <summary>
    /// Builds a row of round buttons on a rope, one for each cost from 1 up to the highest that the
    /// filter knows. Cost 0 has no button.
    /// </summary>
    static RectTransform AddCostFilter(SceneObject board)
    {
        var row = board.AddArea("Costs");
        // All cost buttons share this id, so it can't tell one cost from another.
        const int noId = -1;
        row.Object.AddRope(thickness: 9).Area.SetAnchorsAndMargins(new(0, 0.5f), new(1, 0.5f), bottom: -6, top: -6);
        for (var cost = 1; cost <= DeckBuilding_CardFilterManager.k_maxBarkCostFilter; cost++)
        {
            var costButton = row.Object.AddCustomPainting(DeckEmblems.PaintCostDisc, overhang: 16, "Cost");
            // The button is added to this same object, so the painted disc has to receive the
            // taps.
            costButton.IsRaycastTarget = true;
            // The centres are 78 apart: cost 1 is at 38, cost 2 at 116 and cost 7 at 506. A
            // seventh disc ends at 506 + 31 = 537, within the row width of 548, but an eighth
            // would not fit. A higher maximum needs a wider row.
            costButton.Area.Place(new(0, 0.5f), new(38 + (cost - 1) * 78, 0), new(62, 62), pivot: new(0.5f));
            var selectionMark = costButton.Object.AddCustomPainting(PaintSelectionMark, overhang: 20, "Chosen");
            selectionMark.Area.Fill();
            // The last button gets a plus sign because its filter also accepts all higher costs.
            var costText = cost == DeckBuilding_CardFilterManager.k_maxBarkCostFilter ? $"{cost}+" : $"{cost}";
            costButton.Object.AddText(costText, TextStyle.Caption with { Size = 42 }).Area.Fill(left: -10, bottom: -4,
                right: -10, top: -6);
            DeckBuilding_CardFilterElement.AddToButton(costButton.Object.Add<Button>(), noId).SelectionMark =
                selectionMark.Object;
        }
        // Added last, so the container already holds all the buttons when the filter gets it.
        row.Object.Add<DeckBuilding_CardFilter>(filter =>
            (filter.CurrentCardFilterType, filter.m_filterElementsContainer) = (CardFilterType.ManaCost, row.Object));
        return row;
    }

    static DeckBuilding_CardSorter AddSortButton(SceneObject board)
    {
        // The button starts without a handler because the sorter that handles the tap doesn't
        // exist yet. The callback below connects it.
        var button = board.AddCustomButton(Tone.Blue, onClick: null, out var buttonFace, cornerRadius: 30, depth: 9);
        return button.Object.Add<DeckBuilding_CardSorter>(sorter =>
        {
            // This text is only a start value, since the sorter sets the label itself when it is
            // enabled.
            sorter.m_sortTypeText =
                buttonFace.AddLabel(LocIDs.DeckBuilding_BarkPowerCost, TextStyle.Caption with { Size = 31 });
            // The right margin of 54 leaves room for the arrow, which covers the strip from 10 to
            // 46 from the right edge.
            sorter.m_sortTypeText.Area.Fill(left: 14, bottom: 2, right: 54, top: 2);
            sorter.m_arrowImage = buttonFace.AddIcon("plain-arrow");
            sorter.m_arrowImage.Area.Place(new(1, 0.5f), new(-28, 0), new(36, 36), pivot: new(0.5f));
            button.OnClick += sorter.OnTap;
        });
    }

    /// <summary>
    /// Builds the sheet from top to bottom. Each call of AddRow places a title and its buttons at
    /// nextRowY and then moves nextRowY down, so the order of the calls is the order on the screen.
    /// </summary>
    static SceneObject AddFilterSheet(DeckBuilding_CardFilterManager filters, int columnCount)
    {
        var sheet = filters.Object.AddFrame();
        var nextRowY = 50f;
        AddRow(CardFilterType.CardType, LocIDs.DeckBuilding_CardType,
            ("DeckBuilding_Fighter", (int)CardTypesEnum.Fighter),
            ("DeckBuilding_Weapon", (int)CardTypesEnum.Weapon), ("DeckBuilding_Spell", (int)CardTypesEnum.Spell));
        AddRow(CardFilterType.Rarity, LocIDs.DeckBuilding_Rarity,
            ("DeckBuilding_Rarity_Common", (int)CardRarityEnum.Common),
            ("DeckBuilding_Rarity_Rare", (int)CardRarityEnum.Rare),
            ("DeckBuilding_Rarity_Epic", (int)CardRarityEnum.Epic),
            ("DeckBuilding_Rarity_Legendary", (int)CardRarityEnum.Legendary));
        // Makes a button for each keyword in the shipped tables. The text id is built from the
        // keyword's id, so a new keyword also needs a text with a matching id.
        AddRow(CardFilterType.Passive, LocIDs.DeckBuilding_Passives,
            [.. GameTables.Shipped.CardPassives.keywords.Select(
                keyword => ($"PassiveNameID_{keyword.currentId}", keyword.currentId))]);
        AddRow(CardFilterType.Trigger, LocIDs.DeckBuilding_Abilities,
            [.. TriggersByFrequency.Select(trigger => ($"TriggerNameID_{trigger}", (int)trigger))]);

        var goldFilter = sheet.Object.AddArea("Gold");
        // Puts the gold button in the last column of the first row, at 244 + 5 * 172 = 1104 with
        // six columns. The card types fill only three columns, so that place is free. A longer
        // first row could run into it.
        goldFilter.PlaceTopLeft(OptionsX + (columnCount - 1) * (ButtonWidth + ButtonGap), 50, ButtonWidth,
            ButtonHeight);
        DeckBuilding_CardFilterElement.AddTo(goldFilter.Object, LocIDs.DeckBuilding_GoldType, id: 1,
            Tone.Gold).Button.Area.Fill();
        goldFilter.Object.Add<DeckBuilding_CardFilter>(filter =>
            (filter.CurrentCardFilterType, filter.m_filterElementsContainer) =
                (CardFilterType.Gold, goldFilter.Object));
        var clearButton = sheet.Object.AddButton(LocIDs.DeckBuilding_ClearFilters, Tone.Red,
            filters.OnClearFiltersButtonPressed);
        clearButton.Area.Place(new(1, 0), new(-40, -34), new(330, 88));
        return sheet.Object;

        void AddRow(CardFilterType filterType, LocID title, params ReadOnlySpan<(string TextId, int Value)> options)
        {
            sheet.Object.AddLabel(title, TextStyle.PaperTitle with { Size = 36 }, Engine.Text.TextAlignment.Left)
                .Area.PlaceTopLeft(32, nextRowY, 188, ButtonHeight);
            var row = sheet.Object.AddArea($"{filterType}");
            // Rounds up, so that a partly filled line counts: 14 options in 6 columns give (14 +
            // 5) / 6 = 3 lines.
            var lineCount = (options.Length + columnCount - 1) / columnCount;
            row.PlaceTopLeft(OptionsX, nextRowY, 1060, lineCount * (ButtonHeight + ButtonGap));
            foreach (var (textId, value) in options)
                DeckBuilding_CardFilterElement.AddTo(row.Object, textId, value);
            row.Object.Add<GridLayout>(
                grid => (grid.ColumnCount, grid.CellSize, grid.Spacing) =
                    (columnCount, new(ButtonWidth, ButtonHeight), new(ButtonGap)));
            row.Object.Add<DeckBuilding_CardFilter>(
                filter => (filter.CurrentCardFilterType, filter.m_filterElementsContainer) =
                    (filterType, row.Object));
            // Three lines move the next row down by 3 * 60 + 14 = 194.
            nextRowY += lineCount * (ButtonHeight + ButtonGap) + 14;
        }
    }

    /// <summary>
    /// Counts how often the abilities of all shipped cards use each trigger and puts the most
    /// frequent first. A trigger that no card uses gets no button.
    /// </summary>
    static IEnumerable<TriggerTypes> TriggersByFrequency =>
        GameTables.Shipped.CardRules.SelectMany(static card => card.abilityData)
            .CountBy(static ability => (TriggerTypes)ability.triggerID).OrderByDescending(static entry => entry.Value)
            .Select(static entry => entry.Key);

    /// <summary>
    /// The ring lies just outside the disc: an area 62 wide gives a radius of 31 + 3 = 34. The soft
    /// glow comes first, so that the bright line is drawn over it.
    /// </summary>
    static void PaintSelectionMark(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
    {
        using var ring = Skia.Circle(area.MidX, area.MidY, area.Width / 2 + 3);
        canvas.StrokeBlurred(ring, Skia.Hex("#FFE46A"), width: 18, blurSigma: 4);
        canvas.Stroke(ring, Skia.Hex("#FFF6C0"), width: 6);
    }
}
