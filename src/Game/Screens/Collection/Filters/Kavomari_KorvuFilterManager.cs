using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Collection;

/// <summary>The sheet on which the player chooses filters for creatures.</summary>
public sealed class Kavomari_KorvuFilterManager : Component
{
    readonly Dictionary<KorvuFilterSortingOption, object> appliedFilters = [];
    readonly List<Kavomari_KorvuFilter> allFilters = [];
    TraitList traitList = null!;

    public event Action<Dictionary<KorvuFilterSortingOption, object>>? OnKorvuFiltersFiltersChanged;

    /// <summary>The check mark on the button that opens the sheet. It is visible while a filter is active.</summary>
    public SceneObject tickIcon { get; set; } = null!;

    public Dictionary<KorvuFilterSortingOption, object> GetCurrentFilters() => appliedFilters;

    public void ApplyFilter(KorvuFilterSortingOption option, object? value, bool doActivate)
    {
        if (doActivate)
            appliedFilters[option] = value!;
        else
            appliedFilters.Remove(option);
        RaiseFiltersChanged();
    }

    public void ClearAllFilters()
    {
        foreach (var filter in allFilters)
            filter.Clear();
        traitList.Close();
        appliedFilters.Clear();
        RaiseFiltersChanged();
    }

    internal void AddParts()
    {
        var sheet = Object.AddFrame(LocIDs.DeckBuilding_Filters, out _, Palette.Green);
        sheet.Area.Fill();
        var field = sheet.Object.AddTextField(LocIDs.DeckBuilding_Search, 10);
        field.Area.PlaceTopLeft(44, 92, 622, 72);
        var search = field.Object.Add<Kavomari_KorvuFilter_SearchString>(filter => filter.inputField = field);
        field.OnChanged += search.SearchStringUpdated;
        var clear = field.Object.AddIconButton("cancel", Tone.Plum, search.ClearAndRefresh);
        clear.Area.Place(new(1, 0.5f), new(2, 0), new(66, 72));
        clear.Object.GetInChildren<Image>(true)!.Area.Fill(8, 8, 8, 8);
        Add(search, KorvuFilterSortingOption.SearchString);

        var disciplines = AddRow(KorvuFilterSortingOption.Discipline, 182, 92);
        for (var discipline = DisciplineEnum.Raderidaz; discipline <= DisciplineEnum.Shyjitsu; discipline++)
        {
            var look = GameTables.Shipped.CardSetLooks[(int)discipline];
            Kavomari_KorvuFilterElement.AddTo(disciplines, (canvas, middle, radius) =>
                Emblems.PaintBadge(canvas, middle, radius, look.Motif, Skia.Hex(look.FrameColor), isGold: true))
                .AddTooltip($"CardSetNameID_{(int)discipline}");
        }
        var rarities = AddRow(KorvuFilterSortingOption.Rarity, 294, 76);
        for (var rarity = CardRarityEnum.Common; rarity <= CardRarityEnum.Legendary; rarity++)
        {
            var currentRarity = rarity;
            Kavomari_KorvuFilterElement.AddTo(rarities,
                (canvas, middle, radius) => Emblems.PaintGem(canvas, middle, currentRarity, radius))
                .AddTooltip($"KorvuCreation_Rarity_{rarity}");
        }

        traitList = TraitList.AddTo(sheet.Object);
        for (var i = 0; i < AttributeTraits.attributes.Count; i++)
        {
            var type = KorvuFilterSortingOption.Trait_Fur + i;
            var dropdown = Kavomari_KorvuFilter_Dropdown.AddTo(sheet.Object, type, traitList);
            dropdown.Area.PlaceTopLeft(44 + i % 2 * 318, 392 + i / 2 * 90, 304, 72);
            Add(dropdown, type);
        }
        sheet.Object.AddButton(LocIDs.DeckBuilding_ClearFilters, Tone.Red, ClearAllFilters)
            .Area.Place(new(0.5f, 0), new(0, 34), new(430, 96), new(0.5f, 0));
        traitList.Object.SiblingIndex = sheet.Object.Children.Count;

        Kavomari_KorvuFilter AddRow(KorvuFilterSortingOption type, float y, float size)
        {
            var row = sheet.Object.AddArea($"{type}");
            row.PlaceTopLeft(44, y, 622, size);
            row.Object.Add<GridLayout>(
                grid => (grid.ColumnCount, grid.CellSize, grid.Spacing, grid.Alignment) =
                    (6, new(size), new(14), new(0.5f, 1)));
            return Add(row.Object.Add<Kavomari_KorvuFilter>(), type);
        }

        Kavomari_KorvuFilter Add(Kavomari_KorvuFilter filter, KorvuFilterSortingOption type)
        {
            filter.filterType = type;
            filter.OnFilterOptionChanged += ApplyFilter;
            allFilters.Add(filter);
            return filter;
        }
    }

    void RaiseFiltersChanged()
    {
        tickIcon.SetActive(appliedFilters.Count > 0);
        OnKorvuFiltersFiltersChanged?.Invoke(appliedFilters);
    }
}
