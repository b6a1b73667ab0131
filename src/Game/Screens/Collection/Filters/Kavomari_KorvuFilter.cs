namespace Korvu.Game.Screens.Collection;

/// <summary>
/// A filter for the player's creatures. The player can select one of its options, and deselect it with another tap.
/// </summary>
public class Kavomari_KorvuFilter : Component
{
    protected const int None = -1;

    /// <summary>Raised with the type of the filter, the option, and whether the option is selected.</summary>
    public event Action<KorvuFilterSortingOption, object?, bool>? OnFilterOptionChanged;

    public KorvuFilterSortingOption filterType { get; set; }

    public List<Kavomari_KorvuFilterElement> allElements { get; } = [];

    public int selectedIndex { get; protected set; } = None;

    public virtual void ElementSelected(int index)
    {
        var apply = index != selectedIndex;
        selectedIndex = apply ? index : None;
        ShowSelected();
        RaiseOptionChanged(index, apply);
    }

    public virtual void Clear()
    {
        selectedIndex = None;
        ShowSelected();
    }

    protected void RaiseOptionChanged(object? value, bool apply) =>
        OnFilterOptionChanged?.Invoke(filterType, value, apply);

    void ShowSelected()
    {
        foreach (var element in allElements)
            element.OnFilterUpdated(selectedIndex);
    }
}
