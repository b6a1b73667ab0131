namespace Korvu.Game.Screens.Collection;

/// <summary>A filter for the player's Korvu. At most one option is selected.</summary>
public class Kavomari_KorvuFilter : Component
{
    protected const int None = -1;

    /// <summary>Passes the filter's type, the option's index or text, and whether the option is selected.</summary>
    public event Action<KorvuFilterSortingOption, object?, bool>? OnFilterOptionChanged;

    public KorvuFilterSortingOption filterType { get; set; }

    public List<Kavomari_KorvuFilterElement> allElements { get; } = [];

    public int selectedIndex { get; protected set; } = None;

    public virtual void ElementSelected(int index)
    {
        var isSelected = index != selectedIndex;
        selectedIndex = isSelected ? index : None;
        ShowSelection();
        RaiseOptionChanged(index, isSelected);
    }

    public virtual void Clear()
    {
        selectedIndex = None;
        ShowSelection();
    }

    protected void RaiseOptionChanged(object? option, bool isSelected) =>
        OnFilterOptionChanged?.Invoke(filterType, option, isSelected);

    void ShowSelection()
    {
        foreach (var element in allElements)
            element.OnFilterUpdated(selectedIndex);
    }
}
