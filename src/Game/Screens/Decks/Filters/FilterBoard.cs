using Korvu.Records.Content;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// Builds the controls for filtering cards: a board with the search field, the costs and the sort button, and a sheet
/// with all other filters.
/// </summary>
static class FilterBoard
{
    /// <summary>The width that <see cref="AddFilterBoard"/> leaves free on the right for another button.</summary>
    public const float SpaceForButton = 180;

    const float ButtonHeight = 52, ButtonGap = 8, ButtonWidth = 164, LabelWidth = 244;

    /// <summary>Adds a one-line board, which stands above the cards. The sheet opens below it.</summary>
    public static DeckBuilding_CardFilterManager AddFilterBoard(this SceneObject parent) =>
        parent.Add<DeckBuilding_CardFilterManager>(filters =>
        {
            filters.m_filtersContainer = parent;
            filters.m_content = AddSheet(filters, columns: 6);
            RectTransform.Of(filters.m_content).FillPart(Vector2.Zero, new(1, 0), 40, -650, 40, 20);
            var board = parent.AddBoard(Palette.Lacquer, hasRivets: true);
            board.Area.Fill();
            AddSearch(board.Object).Place(new(0, 0.5f), new(36, 1), new(306, 62));
            AddCosts(board.Object).Place(new(0, 0.5f), new(364, 0), new(548, 80));
            filters.m_cardSorter = AddSorter(board.Object);
            filters.m_cardSorter.Area.Place(new(1, 0.5f), new(-SpaceForButton - 36, 0), new(252, 64));
        });

    /// <summary>Adds a two-line board, which stands below the cards. The sheet opens above it.</summary>
    public static DeckBuilding_CardFilterManager AddTwoLineFilterBoard(this SceneObject parent) =>
        parent.Add<DeckBuilding_CardFilterManager>(filters =>
        {
            filters.m_filtersContainer = parent;
            filters.m_content = AddSheet(filters, columns: 5);
            RectTransform.Of(filters.m_content).FillPart(new(0, 1), Vector2.One, 0, 40, 0, -750);
            var board = parent.AddBoard(Palette.Lacquer, hasRivets: true);
            board.Area.Fill();
            AddSearch(board.Object).FillPart(new(0, 1), Vector2.One, 48, -88, 420, 22);
            filters.m_cardSorter = AddSorter(board.Object);
            filters.m_cardSorter.Area.Place(new(1, 0), new(-44, 18), new(300, 66));
            AddCosts(board.Object).Place(Vector2.Zero, new(60, 12), new(548, 80));
            var filtersButton = board.Object.AddCustomButton(Tone.Gold, () => filters.ToggleShowContent(),
                out var content, radius: 30, depth: 9);
            filtersButton.IsToggle = true;
            filtersButton.Area.Place(Vector2.One, new(-44, -24), new(300, 66));
            content.AddLabel(LocIDs.DeckBuilding_Filters, TextStyle.Caption).Area.Fill(14, 2, 14, 2);
        });

    static RectTransform AddSearch(SceneObject board)
    {
        var searchField = board.AddTextField(LocIDs.DeckBuilding_SearchCards);
        (searchField.Format, searchField.Margin, searchField.CapturesKeys) =
            (searchField.Format with { Size = 32 }, 30, true);
        var search = searchField.Object.Add<DeckBuilding_CardFilterSearch>(filter => filter.m_inputField = searchField);
        var clearButton = searchField.Object.AddIconButton("cancel", Tone.Plum, search.OnClearSearchButtonPressed);
        clearButton.Area.Place(new(1, 0.5f), new(2, 0), new(58, 62));
        clearButton.Object.GetInChildren<Image>(true)!.Area.Fill(8, 8, 8, 8);
        return searchField.Area;
    }

    static RectTransform AddCosts(SceneObject board)
    {
        var row = board.AddArea("Costs");
        row.Object.AddRope(9).Area.FillPart(new(0, 0.5f), new(1, 0.5f), 0, -6, 0, -6);
        for (var cost = 1; cost <= DeckBuilding_CardFilterManager.k_maxBarkCostFilter; cost++)
        {
            var costButton = row.Object.AddCustomPainting(DeckEmblems.PaintCostDisc, 16, "Cost");
            costButton.IsRaycastTarget = true;
            costButton.Area.Place(new(0, 0.5f), new(38 + (cost - 1) * 78, 0), new(62, 62), new(0.5f));
            var selectionMark = costButton.Object.AddCustomPainting(PaintSelectionMark, 20, "Chosen");
            selectionMark.Area.Fill();
            var text = cost == DeckBuilding_CardFilterManager.k_maxBarkCostFilter ? $"{cost}+" : $"{cost}";
            costButton.Object.AddText(text, TextStyle.Caption with { Size = 42 }).Area.Fill(-10, -4, -10, -6);
            DeckBuilding_CardFilterElement.AddToButton(costButton.Object.Add<Button>(), -1).SelectionMark =
                selectionMark.Object;
        }
        row.Object.Add<DeckBuilding_CardFilter>(filter =>
            (filter.CurrentCardFilterType, filter.m_filterElementsContainer) = (CardFilterType.ManaCost, row.Object));
        return row;
    }

    static DeckBuilding_CardSorter AddSorter(SceneObject board)
    {
        var button = board.AddCustomButton(Tone.Blue, null, out var content, radius: 30, depth: 9);
        return button.Object.Add<DeckBuilding_CardSorter>(sorter =>
        {
            sorter.m_sortTypeText =
                content.AddLabel(LocIDs.DeckBuilding_BarkPowerCost, TextStyle.Caption with { Size = 31 });
            sorter.m_sortTypeText.Area.Fill(14, 2, 54, 2);
            sorter.m_arrowImage = content.AddIcon("plain-arrow");
            sorter.m_arrowImage.Area.Place(new(1, 0.5f), new(-28, 0), new(36, 36), new(0.5f));
            button.OnClick += sorter.OnTap;
        });
    }

    static SceneObject AddSheet(DeckBuilding_CardFilterManager filters, int columns)
    {
        var sheet = filters.Object.AddFrame();
        var y = 50f;
        AddRow(CardFilterType.CardType, LocIDs.DeckBuilding_CardType,
            ("DeckBuilding_Fighter", (int)CardTypesEnum.Fighter),
            ("DeckBuilding_Weapon", (int)CardTypesEnum.Weapon), ("DeckBuilding_Spell", (int)CardTypesEnum.Spell));
        AddRow(CardFilterType.Rarity, LocIDs.DeckBuilding_Rarity, ("DeckBuilding_Rarity_Common", 0),
            ("DeckBuilding_Rarity_Rare", 1),
            ("DeckBuilding_Rarity_Epic", 2), ("DeckBuilding_Rarity_Legendary", 3));
        AddRow(CardFilterType.Passive, LocIDs.DeckBuilding_Passives,
            [.. GameTables.Shipped.CardPassives.keywords.Select(
                keyword => ($"PassiveNameID_{keyword.currentId}", keyword.currentId))]);
        AddRow(CardFilterType.Trigger, LocIDs.DeckBuilding_Abilities,
            [.. TriggersByFrequency.Select(trigger => ($"TriggerNameID_{trigger}", (int)trigger))]);

        var gold = sheet.Object.AddArea("Gold");
        gold.PlaceTopLeft(LabelWidth + (columns - 1) * (ButtonWidth + ButtonGap), 50, ButtonWidth, ButtonHeight);
        DeckBuilding_CardFilterElement.AddTo(gold.Object, LocIDs.DeckBuilding_GoldType, 1,
            Tone.Gold).Button.Area.Fill();
        gold.Object.Add<DeckBuilding_CardFilter>(filter =>
            (filter.CurrentCardFilterType, filter.m_filterElementsContainer) = (CardFilterType.Gold, gold.Object));
        var clearButton = sheet.Object.AddButton(LocIDs.DeckBuilding_ClearFilters, Tone.Red,
            filters.OnClearFiltersButtonPressed);
        clearButton.Area.Place(new(1, 0), new(-40, -34), new(330, 88));
        return sheet.Object;

        void AddRow(CardFilterType type, LocID name, params ReadOnlySpan<(string Name, int Value)> values)
        {
            sheet.Object.AddLabel(name, TextStyle.Heading with { Size = 36 }, Engine.Text.TextAlignment.Left)
                .Area.PlaceTopLeft(32, y, 188, ButtonHeight);
            var row = sheet.Object.AddArea($"{type}");
            var lines = (values.Length + columns - 1) / columns;
            row.PlaceTopLeft(LabelWidth, y, 1060, lines * (ButtonHeight + ButtonGap));
            foreach (var (textName, value) in values)
                DeckBuilding_CardFilterElement.AddTo(row.Object, textName, value);
            row.Object.Add<GridLayout>(
                grid => (grid.ColumnCount, grid.CellSize, grid.Spacing) =
                    (columns, new(ButtonWidth, ButtonHeight), new(ButtonGap)));
            row.Object.Add<DeckBuilding_CardFilter>(
                filter => (filter.CurrentCardFilterType, filter.m_filterElementsContainer) = (type, row.Object));
            y += lines * (ButtonHeight + ButtonGap) + 14;
        }
    }

    /// <summary>The triggers that occur on cards, the most frequent first.</summary>
    static IEnumerable<TriggerTypes> TriggersByFrequency =>
        GameTables.Shipped.CardCatalogue.SelectMany(static card => card.abilityData)
            .CountBy(static ability => (TriggerTypes)ability.triggerID).OrderByDescending(static entry => entry.Value)
            .Select(static entry => entry.Key);

    static void PaintSelectionMark(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
    {
        using var ring = Skia.Circle(area.MidX, area.MidY, area.Width / 2 + 3);
        canvas.StrokeBlurred(ring, Skia.Hex("#FFE46A"), 18, 4);
        canvas.Stroke(ring, Skia.Hex("#FFF6C0"), 6);
    }
}
