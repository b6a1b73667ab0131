namespace Korvu.Game.UI.Widgets;

/// <summary>A row of options, one of which is selected.</summary>
public abstract class Choice : Component
{
    int chosen = -1;

    /// <summary>Raised when another option is selected.</summary>
    public event Action<int>? OnChosen;

    /// <summary>The index of the selected option, counted from the left.</summary>
    public int Chosen
    {
        get => chosen;
        set
        {
            if (chosen == value)
                return;
            chosen = value;
            ShowAll();
            OnChosen?.Invoke(chosen);
        }
    }

    protected abstract int Count { get; }

    protected abstract void Show(int index);

    protected void ShowAll()
    {
        for (var i = 0; i < Count; i++)
            Show(i);
    }
}
