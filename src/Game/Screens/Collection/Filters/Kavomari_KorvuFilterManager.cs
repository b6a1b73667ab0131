/*
 * Builds the filter sheet and keeps the set of filters that are in force. Each filter control is
 * registered with ApplyFilter, which updates one dictionary entry and then tells the listeners.
 * Clearing resets the controls first and the dictionary afterwards, with a single notification at
 * the end. AddParts must run before ClearAllFilters, because it creates the trait picker, and
 * tickIcon must be set before the first change.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Collection;

/// <summary>The sheet on which the player filters the collected Korvu.</summary>
public sealed class Kavomari_KorvuFilterManager : Component
{
    /// <summary>
    /// Holds an entry only while that filter is active. The values are element indexes for
    /// discipline and rarity, and strings for the name and the traits.
    /// </summary>
    readonly Dictionary<KorvuFilterSortingOption, object> appliedFilters = [];
    readonly List<Kavomari_KorvuFilter> allFilters = [];
    TraitPicker traitPicker = null!;

    /// <summary>
    /// Listeners receive the manager's own dictionary, not a copy, so its content changes with
    /// later filter changes.
    /// </summary>
    public event Action<Dictionary<KorvuFilterSortingOption, object>>? OnKorvuFiltersFiltersChanged;

    /// <summary>A check mark on the button that opens this sheet.</summary>
    public SceneObject tickIcon { get; set; } = null!;

    public Dictionary<KorvuFilterSortingOption, object> GetCurrentFilters() => appliedFilters;

    /// <summary>
    /// A new value replaces the old one of the same option. The value may be null only when the
    /// filter is switched off, as the dropdown does for "Any trait".
    /// </summary>
    public void ApplyFilter(KorvuFilterSortingOption option, object? value, bool doActivate)
    {
        if (doActivate)
            appliedFilters[option] = value!;
        else
            appliedFilters.Remove(option);
        HandleFiltersChanged();
    }

    public void ClearAllFilters()
    {
        // Clear changes only what the controls show and raises no event, so the dictionary has to
        // be emptied separately. Listeners are thus told once and not once per filter.
        foreach (var filter in allFilters)
            filter.Clear();
        traitPicker.Close();
        appliedFilters.Clear();
        HandleFiltersChanged();
    }

    internal void AddParts()
    {
        var sheet = Object.AddFrame(LocIDs.DeckBuilding_Filters, out _, Palette.Green);
        sheet.Area.Fill();
        var searchField = sheet.Object.AddTextField(LocIDs.DeckBuilding_Search, characterLimit: 10);
        searchField.Area.PlaceTopLeft(44, 92, 622, 72);
        var searchFilter = searchField.Object.Add<Kavomari_KorvuFilter_SearchString>(
            filter => filter.inputField = searchField);
        // Typing raises the event for each change of the text, while the clear button has to go
        // through ClearAndRefresh.
        searchField.OnChanged += searchFilter.SearchStringUpdated;
        var clearButton = searchField.Object.AddIconButton("cancel", Tone.Plum, searchFilter.ClearAndRefresh);
        clearButton.Area.Place(new(1, 0.5f), new(2, 0), new(66, 72));
        clearButton.Object.GetInChildren<Image>(includeInactive: true)!.Area.Fill(8, 8, 8, 8);
        Register(searchFilter, KorvuFilterSortingOption.SearchString);

        var disciplineFilter = AddFilterRow(KorvuFilterSortingOption.Discipline, y: 182, buttonSize: 92);
        // The elements are added in the order of the enum, because KorvuFilters turns an element's
        // index back into a discipline by adding it to Raderidaz.
        for (var discipline = DisciplineEnum.Raderidaz; discipline <= DisciplineEnum.Shyjitsu; discipline++)
        {
            var look = GameTables.Shipped.CardSetLooks[(int)discipline];
            Kavomari_KorvuFilterElement.AddTo(disciplineFilter, (canvas, middle, radius) =>
                Emblems.PaintBadge(canvas, middle, radius, look.Icon, Skia.Hex(look.FrameColor), isGold: true))
                .AddTooltip($"CardSetNameID_{(int)discipline}");
        }
        var rarityFilter = AddFilterRow(KorvuFilterSortingOption.Rarity, y: 294, buttonSize: 76);
        for (var rarity = CardRarityEnum.Common; rarity <= CardRarityEnum.Legendary; rarity++)
        {
            // The loop has one rarity variable for all its rounds. Without this copy, a gem
            // painted after the loop had moved on would show a later rarity.
            var capturedRarity = rarity;
            Kavomari_KorvuFilterElement.AddTo(rarityFilter,
                (canvas, middle, radius) => Emblems.PaintGem(canvas, middle, capturedRarity, radius))
                .AddTooltip($"KorvuCreation_Rarity_{rarity}");
        }

        traitPicker = TraitPicker.AddTo(sheet.Object);
        for (var i = 0; i < AttributeTraits.attributes.Count; i++)
        {
            // The trait options in the enum must have the same order as
            // AttributeTraits.attributes. For i = 2 this gives Trait_Mouth, placed in the left
            // column of the second row at 44, 482.
            var filterType = KorvuFilterSortingOption.Trait_Fur + i;
            var dropdown = Kavomari_KorvuFilter_Dropdown.AddTo(sheet.Object, filterType, traitPicker);
            dropdown.Area.PlaceTopLeft(44 + i % 2 * 318, 392 + i / 2 * 90, 304, 72);
            Register(dropdown, filterType);
        }
        sheet.Object.AddButton(LocIDs.DeckBuilding_ClearFilters, Tone.Red, ClearAllFilters)
            .Area.Place(new(0.5f, 0), new(0, 34), new(430, 96), new(0.5f, 0));
        // The dropdowns need the picker when they are made, so it is created before them. Moving
        // it to the end of the siblings lets it cover them when it opens.
        traitPicker.Object.SiblingIndex = sheet.Object.Children.Count;

        Kavomari_KorvuFilter AddFilterRow(KorvuFilterSortingOption filterType, float y, float buttonSize)
        {
            var row = sheet.Object.AddArea($"{filterType}");
            row.PlaceTopLeft(44, y, 622, buttonSize);
            row.Object.Add<GridLayout>(
                grid => (grid.ColumnCount, grid.CellSize, grid.Spacing, grid.Alignment) =
                    (6, new(buttonSize), new(14), new(0.5f, 1)));
            return Register(row.Object.Add<Kavomari_KorvuFilter>(), filterType);
        }

        // Connects a control to this sheet. A filter that is not registered here would neither be
        // applied nor be reset by ClearAllFilters.
        Kavomari_KorvuFilter Register(Kavomari_KorvuFilter filter, KorvuFilterSortingOption filterType)
        {
            filter.filterType = filterType;
            filter.OnFilterOptionChanged += ApplyFilter;
            allFilters.Add(filter);
            return filter;
        }
    }

    void HandleFiltersChanged()
    {
        tickIcon.SetActive(appliedFilters.Count > 0);
        OnKorvuFiltersFiltersChanged?.Invoke(appliedFilters);
    }
}
