/*
 * Keeps the index of the selected option for a row whose options the subclass draws. A change of
 * SelectedIndex runs UpdateOption for every option.
 */
namespace Korvu.Game.UI.Widgets;

public abstract class OptionRow : Component
{
    int selectedIndex = -1;

    public event Action<int>? OnSelectionChanged;

    /// <summary>-1 until an option is selected.</summary>
    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            // Setting the same index again neither redraws nor raises the event.
            if (selectedIndex == value)
                return;
            selectedIndex = value;
            // Options are redrawn first, so handlers of the event find them up to date.
            UpdateAll();
            OnSelectionChanged?.Invoke(selectedIndex);
        }
    }

    protected abstract int Count { get; }

    protected abstract void UpdateOption(int index);

    protected void UpdateAll()
    {
        for (var i = 0; i < Count; i++)
            UpdateOption(i);
    }
}
