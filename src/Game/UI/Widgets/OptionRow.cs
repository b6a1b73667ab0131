namespace Korvu.Game.UI.Widgets;

/// <summary>A row of options, one of which is selected.</summary>
public abstract class OptionRow : Component
{
    int selectedIndex = -1;

    /// <summary>Raised when another option is selected.</summary>
    public event Action<int>? OnSelected;

    /// <summary>The index of the selected option from the left, or -1 at the beginning.</summary>
    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            if (selectedIndex == value)
                return;
            selectedIndex = value;
            UpdateAll();
            OnSelected?.Invoke(selectedIndex);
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
